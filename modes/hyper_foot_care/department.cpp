// The foot care, in the order of play:
//     gameplay    a visit: the patient's card, the bar of his steps, the treatment
//     foot, hand  what is done for each of them; grip: what holds something while the finger works on it
//     result      pictures of before and after, the coins, and the next visit
#include "result.h"
#include "shell/departments.h"

namespace HyperFootCare {

const DepartmentEntry footCare({.mode = ConstantsForMode::FootMode,
                                .selection = "Gameplay_Hyper",
                                .page = {.place = 7,
                                         .name = "Foot care",
                                         .door = "Enterfoot-care",
                                         .picture = "shell/hub/foot-care",
                                         .words = "Quick help for tired feet",
                                         .key = "MODE_4_unlock",
                                         .price = 300,
                                         .event = "HyperFoot"},
                                .visited = [] { specialCustomer = true; }});

} // namespace HyperFootCare
