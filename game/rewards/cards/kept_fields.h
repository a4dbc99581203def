#pragma once

#include <pugixml.hpp>

#include "utilities/types/enum_name.h"

namespace game::rewards {

class BaseBonus;

// The values of one reward on their way into the save, or out of it:
//
//     void Keep(KeptFields& kept) override { kept("skinID", skinID); }
class KeptFields {
public:
    // An element for a reward, within what is stored; and the reward of an element. Null if it names none.
    static void Write(BaseBonus& reward, pugi::xml_node parent);
    static std::shared_ptr<BaseBonus> Read(pugi::xml_node element);

    void operator()(const char* name, int& value) {
        if (isReading) value = element.attribute(name).as_int(value);
        else element.append_attribute(name) = value;
    }
    template<class E>
        requires(std::is_enum_v<E>)
    void operator()(const char* name, E& value) {
        using utilities::types::EnumName;
        if (isReading) value = EnumName<E>::FromText(element.attribute(name).value()).Value();
        else element.append_attribute(name) = EnumName(value).ToString().c_str();
    }
    void operator()(std::vector<std::shared_ptr<BaseBonus>>& rewards) {
        if (!isReading) {
            for (const auto& each : rewards) Write(*each, element);
            return;
        }
        for (const pugi::xml_node child : element.children()) {
            if (auto reward = Read(child)) rewards.push_back(std::move(reward));
        }
    }

private:
    KeptFields(pugi::xml_node element, bool isReading) : element(element), isReading(isReading) {}

    pugi::xml_node element;
    bool isReading;
};

}
