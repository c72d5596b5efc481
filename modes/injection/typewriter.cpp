/*
 * Takes the words out of the text field on creation and, once activated, puts them back letter by
 * letter, raising typed at the end.
 */
#include "typewriter.h"
#include "sound-bank.h"

namespace Injection_Module {
void TypeWriterMorvane::created() {
    textField = object.look<Text>();
    story = std::exchange(textField->words, "");
}

Routine TypeWriterMorvane::PlayText() {
    co_await seconds(startingDelay_);
    for (char letter : story) {
        play("letter-tick");
        textField->words += letter;
        co_await seconds(Speed);
    }
    co_await seconds(startingDelay_);
    typed();
}
} // namespace Injection_Module
