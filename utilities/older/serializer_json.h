#pragma once

#include <string>

#include "engine/data/describe.h"

namespace utilities::older {

// Values as JSON text: the fields that their class describes, by the names of authored data. Numbers, texts, switches,
// and lists of them; what is of another kind is left out, with a line in the log.
class SerializerJson {
public:
    template<engine::Described T>
    static std::string To(const T& value) { return Write(engine::DescriptionOf<T>(), &value); }
    // Throws if the text isn't JSON, or a value of another kind. Fields that aren't there keep their defaults.
    template<engine::Described T>
    static T From(const std::string& json) {
        T value;
        Read(engine::DescriptionOf<T>(), json, &value);
        return value;
    }

private:
    static std::string Write(const engine::Description& description, const void* value);
    static void Read(const engine::Description& description, const std::string& json, void* value);
};

}
