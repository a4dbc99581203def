/*
 * Makes the label under the round's canvas only when somebody first asks for it, and from then on
 * switches it on and off together with its object. All access goes through Label, so without a
 * canvas a text or a part is dropped silently, and the next call tries again.
 */
#include "game/rounds/display/world_text.h"

#include "engine/interface/text.h"
#include "engine/interface/world_label.h"
#include "engine/objects/object.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

using engine::Object;

void WorldText::SetText(std::string_view text) {
    if (engine::Text* words = Shown()) words->SetText(text);
}

engine::Text* WorldText::Shown() {
    const Object* const made = Label();
    return made ? made->GetBelow<engine::Text>(true) : nullptr;
}

Object* WorldText::Label() {
    if (!shown && label && LocalInformation::display.mainCanvas) {
        shown = &engine::Instantiate(*label, LocalInformation::display.mainCanvas->labels.Get());
        shown->SetIndex(0);
        if (auto* place = shown->Get<engine::WorldLabel>()) place->SetTarget(&object);
        // The first text may come while the object is inactive, and then no OnDisabled follows
        // that would hide the new label.
        shown->SetActive(IsActive());
    }
    return shown.Get();
}

void WorldText::ShowPart(std::string_view name, bool isShown) {
    const Object* const made = Label();
    if (Object* const part = made ? made->Find(name) : nullptr) part->SetActive(isShown);
}

void WorldText::OnEnabled() {
    if (shown) shown->SetActive(true);
}

void WorldText::OnDisabled() {
    if (shown) shown->SetActive(false);
}

void WorldText::OnDestroyed() { engine::Destroy(shown.Get()); }

}
