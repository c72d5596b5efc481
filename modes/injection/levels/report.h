// The card on which the check-up's results are ticked. No tool moves while it is open.
#pragma once
#include "engine/game.h"
#include "engine/picture.h"

namespace Injection {
class ReportManager : public Behaviour {
public:
    static inline Static<Ref<ReportManager>> Instance;
    enum ReportType { temprature, Bp, SthethoScope };

    Ref<Object> MainPanal, Report, OkButton_;
    std::vector<Ref<Object>> Tweens_; // the card's lines
    std::vector<Ref<Image>> Results_; // their ticks

    void created() override { Instance = Ref(this); }
    void SetReport(ReportType report);
    void OK() { start<&ReportManager::OK_>(); }

private:
    Routine PlayReport_(ReportType report);
    Routine OK_();
};

void addReport(Scene& scene, const std::string& patient);
} // namespace Injection
