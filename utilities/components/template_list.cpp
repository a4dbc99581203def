/*
 * Hands out copies of the template by place, making one when the place is just past the end, and
 * hides those from a given place on.
 */
#include "utilities/components/template_list.h"

namespace utilities::components {

engine::Object* TemplateList::EntryAt(int place) {
    std::erase(entries, nullptr);  // somebody may have destroyed one
    // Places have to be asked for in order: with 2 entries, place 2 makes a third, while place 3
    // gives null.
    if (place == static_cast<int>(entries.size()) && entry) entries.push_back(&engine::Instantiate(*entry, &object));
    return place < static_cast<int>(entries.size()) ? entries[place].Get() : nullptr;
}

void TemplateList::HideFrom(int place) {
    for (std::size_t i = place; i < entries.size(); ++i) {
        if (entries[i]) entries[i]->SetActive(false);
    }
}

}
