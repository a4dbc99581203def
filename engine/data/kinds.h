#pragma once

#include <charconv>
#include <concepts>
#include <string>
#include <utility>
#include <vector>

#include "engine/data/data_value.h"
#include "engine/data/describe.h"
#include "engine/maths/vectors.h"
#include "engine/objects/copy_links.h"

// How each type of authored value is read and copied. Whoever describes fields includes this through component_type.h.
namespace engine {

template<class E>
using EnumNames = std::vector<std::pair<std::string_view, E>>;

template<class V>
class ValueKindFor;

// Most values are copied as they are.
template<class V>
class PlainKind : public ValueKind {
public:
    void Copy(const void* from, void* to, const CopyLinks&) const override {
        *static_cast<V*>(to) = *static_cast<const V*>(from);
    }
};

template<class V>
    requires(std::integral<V> || std::floating_point<V>)
class ValueKindFor<V> final : public PlainKind<V> {
public:
    std::string Expected() const override { return std::integral<V> ? "a whole number" : "a number"; }
    bool Read(const DataValue& from, void* value) const override {
        const std::string_view text = from.Text();
        V number{};
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error != std::errc() || end != text.data() + text.size()) return false;
        *static_cast<V*>(value) = number;
        return true;
    }
    bool Clamp(void* value, double lowest, double highest) const override {
        V& number = *static_cast<V*>(value);
        const double before = static_cast<double>(number);
        const double inside = std::min(std::max(before, lowest), highest);
        number = static_cast<V>(inside);
        return inside != before;
    }
};

template<>
class ValueKindFor<bool> final : public PlainKind<bool> {
public:
    std::string Expected() const override { return "true or false"; }
    bool Read(const DataValue& from, void* value) const override {
        if (from.Text() != "true" && from.Text() != "false") return false;
        *static_cast<bool*>(value) = from.Text() == "true";
        return true;
    }
};

template<>
class ValueKindFor<std::string> final : public PlainKind<std::string> {
public:
    std::string Expected() const override { return "a text"; }
    bool Read(const DataValue& from, void* value) const override {
        *static_cast<std::string*>(value) = from.Text();
        return true;
    }
};

template<class E>
    requires std::is_enum_v<E>
class ValueKindFor<E> final : public PlainKind<E> {
public:
    std::string Expected() const override {
        std::string names;
        for (const auto& [name, value] : NamesOf(E{})) names += (names.empty() ? "one of " : ", ") + std::string(name);
        return names;
    }
    bool Read(const DataValue& from, void* value) const override {
        for (const auto& [name, each] : NamesOf(E{})) {
            if (name != from.Text()) continue;
            *static_cast<E*>(value) = each;
            return true;
        }
        return false;
    }
};

template<class T>
class ValueKindFor<Ref<T>> final : public ValueKind {
public:
    std::string Expected() const override { return "the name of an object"; }
    bool Read(const DataValue&, void*) const override { return false; }
    void Copy(const void* from, void* to, const CopyLinks& links) const override {
        *static_cast<Ref<T>*>(to) = links.Follow(*static_cast<const Ref<T>*>(from));
    }
};

template<class V>
const ValueKind& KindOf() {
    static const ValueKindFor<V> kind;
    return kind;
}

}
