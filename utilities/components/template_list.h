#pragma once

#include <utility>

#include "engine/log/log.h"
#include "engine/objects/component_type.h"
#include "engine/objects/object.h"

namespace utilities::components {

// As many entries as there is something to show, all copies of one template. What is left over is hidden, and comes back
// for the next list. It belongs on the object whose group places them:
//
//     <ColumnGroup spacing="12"/> <TemplateList entry="screens/skin_row"/>
//
//     list->Show<SkinRow>(skins, [](SkinRow& row, const Skin& skin) { row.Show(skin); });
class TemplateList final : public engine::Component {
public:
    // `fill` gets each entry's component of this class, or the entry itself for an Object, before it is seen. One that
    // can't be filled is logged and stays hidden.
    template<class Entry, class Items, class Fill>
    void Show(const Items& items, Fill fill) {
        int count = 0;
        for (const auto& item : items) {
            engine::Object* const made = EntryAt(count);
            if (!made) return;
            ++count;
            made->SetActive(engine::Guarded(object.name, [&] {
                if constexpr (std::is_same_v<Entry, engine::Object>) fill(*made, item);
                else fill(*engine::Ref<Entry>(made->Get<Entry>()), item);
            }));
        }
        HideFrom(count);
    }

    static void Describe(engine::Fields<TemplateList>& fields) { fields("entry", &TemplateList::entry).Required(); }

private:
    engine::Object* EntryAt(int place);  // null without a template
    void HideFrom(int place);

    engine::Ref<engine::Object> entry;
    std::vector<engine::Ref<engine::Object>> entries;
};

}
