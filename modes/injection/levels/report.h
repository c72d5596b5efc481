// The card on which the check-up's results are ticked. No tool moves while it is open.
#pragma once
#include "engine/picture.h"
#include "level.h"

namespace Injection {
class ReportManager : public Behaviour {
public:
    static inline Static<Ref<ReportManager>> Instance;
    enum ReportType { temprature, Bp, SthethoScope };

    Ref<Object> MainPanal, Report, OkButton_;
    std::vector<Ref<Object>> Tweens_; // the card's lines
    Ref<Image> Results_[3];           // and the ticks of those tests that the level has

    void created() override { Instance = Ref(this); }
    void SetReport(ReportType report);
    void OK() { start<&ReportManager::OK_>(); }
    void note(ReportType report) { Results_[report]->fill = 1; } // without opening the card

private:
    Routine PlayReport_(ReportType report);
    Routine OK_();
};

void addReport(Scene& scene, const Level& level);
} // namespace Injection
