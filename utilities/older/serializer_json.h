#pragma once

#include <string>

#include <nlohmann/json.hpp>

#include "engine/data/describe.h"

namespace utilities::older {

// Values as JSON text: numbers, texts, switches, and lists and dictionaries of them. Of a class, the fields that it
// describes, by the names of authored data; one of another kind is left out, with a line in the log.
class SerializerJson {
public:
    template<class T>
    static std::string To(const T& value) {
        if constexpr (engine::Described<T>) return Write(engine::DescriptionOf<T>(), &value);
        else return nlohmann::json(value).dump();
    }
    // Throws if the text isn't JSON, or a value of another kind. Fields that aren't there keep their defaults.
    template<class T>
    static T From(const std::string& json) {
        if constexpr (engine::Described<T>) {
            T value;
            Read(engine::DescriptionOf<T>(), json, &value);
            return value;
        } else {
            return nlohmann::json::parse(json).get<T>();
        }
    }

private:
    static std::string Write(const engine::Description& description, const void* value);
    static void Read(const engine::Description& description, const std::string& json, void* value);
};

}
