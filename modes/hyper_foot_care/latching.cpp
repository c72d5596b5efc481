#include "latching.h"

namespace HyperFootCare {
Placed addTweezer(Tray& tray, Object& sole) { return {tray.object.child("Tweezer").hidden(), sole.child("Pimple").hidden()}; }
Placed addPicker(Tray& tray, Object& sole, TagAssigner::Tags) {
    return {tray.object.child("Picker").hidden(), sole.child("Splinters").hidden()};
}
} // namespace HyperFootCare
