/*
 * Turns described values into JSON objects and back without knowing their class. A description
 * gives each field's name, kind and byte offset; the kind selects a pair of functions that know
 * the real type at that address. Write and Read share this table, so a kind added to it works both
 * ways.
 */
#include "utilities/older/serializer_json.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "engine/data/kinds.h"
#include "engine/log/log.h"

namespace utilities::older {

using engine::Description;
using engine::Field;
using nlohmann::json;

namespace {

// The functions take untyped pointers, so the kind has to match the field exactly: it is the only
// thing that makes their casts valid.
struct Form {
    const engine::ValueKind* kind;
    json (*write)(const void* value);
    void (*read)(const json& from, void* value);
};

template<class V>
Form FormOf() {
    return {&engine::KindOf<V>(), [](const void* value) { return json(*static_cast<const V*>(value)); },
            [](const json& from, void* value) { *static_cast<V*>(value) = from.get<V>(); }};
}

// Each type is entered alone and as a vector, so the seven types in Find make fourteen forms.
template<class... Values>
std::vector<Form> Forms() { return {FormOf<Values>()..., FormOf<std::vector<Values>>()...}; }

const Form* Find(const Field& field) {
    static const std::vector<Form> forms = Forms<bool, int, unsigned, std::int64_t, float, double, std::string>();
    // Kinds are compared by address, which relies on KindOf giving the same object for a type
    // every time.
    const auto found = std::find_if(forms.begin(), forms.end(), [&](const Form& form) { return form.kind == field.kind; });
    if (found != forms.end()) return &*found;
    engine::Log::Warning("The field {} has no form in JSON and is left out", field.name);
    return nullptr;
}

}

std::string SerializerJson::Write(const Description& description, const void* value) {
    json text = json::object();
    for (const Field& field : description.fields) {
        if (const Form* const form = Find(field)) text[field.name] = form->write(static_cast<const char*>(value) + field.offset);
    }
    return text.dump();
}

void SerializerJson::Read(const Description& description, const std::string& text, void* value) {
    const json read = json::parse(text);
    for (const Field& field : description.fields) {
        // Looks for a form only if the text has the field, so an absent one keeps its value and
        // brings no warning.
        const Form* const form = read.contains(field.name) ? Find(field) : nullptr;
        if (form) form->read(read.at(field.name), static_cast<char*>(value) + field.offset);
    }
}

}
