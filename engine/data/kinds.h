#pragma once

#include <algorithm>
#include <charconv>
#include <cmath>
#include <concepts>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include <fmt/format.h>

#include "engine/data/data_value.h"
#include "engine/data/describe.h"
#include "engine/maths/curve.h"
#include "engine/maths/vectors.h"
#include "engine/objects/copy_links.h"

// How each type of authored value is written, read and copied. Describe functions need nothing but this.
//
//     float, int, bool               speed="2.5"  lives="3"  isOpen="true"
//     std::string                    title="Well done"
//     enumeration                    shape="Ball"; as flags: sides="Left Right"
//     Vec2, Vec3, Quat               size="1 2.5 1"; Quat as angles in degrees
//     Color                          tint="#FFC531", "#FFC53180", or four numbers from 0 to 1
//     Curve                          growth="QuadOut": an ease; growth="0 0, 0.5 1.2, 1 1": smoothly through points of time
//                                    and value; "0 0 2 2, 1 1 0 0": with the slopes before and after each point
//     Ref<Object>, Ref<Button>       target="Panel/Ok" (nearest object of that path), "." (the own object), "..", "../Ok",
//                                    or a template's resource name; "" for none
//     Picture*                       picture="Skins/Cat": an asset (resources.h) by its resource name; "" for none
//     std::vector<V>                 limits="4, 8, 16", or one child element for each entry:
//                                    <steps> <step size="4"/> <step size="8"/> </steps>
//     std::map<Shape, V>             <prices Box="5" Ball="8"/>, or <prices> <Box coins="5"/> </prices>
//     std::optional<V>               as V; empty when it isn't written
//     struct with Describe           <area from="0 0" to="4 4"/>
//     std::unique_ptr<Reward>        <reward class="CoinReward" count="5"/>; in a list: <CoinReward count="5"/>;
//                                    see record_types.h
//     BoundOperations                see bound_operations.h
//
// A type of your own gets a specialisation of ValueKindFor beside it.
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
inline constexpr bool isPlain = std::is_base_of_v<PlainKind<V>, ValueKindFor<V>>;

// One log line: what stands there, what was expected, and what happens now.
void ReportUnread(const DataValue& from, std::string_view name, const ValueKind& expected, std::string_view whatHappens);

// Cuts the next part off a text; blanks around it don't count.
std::string_view NextPart(std::string_view& text, char separator);

// The whole text must be the number, and a finite one. Always with a point, whatever the system's language.
template<class N>
bool ReadNumber(std::string_view text, N& number) {
    N read{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    if constexpr (std::floating_point<N>) {
        if (!std::isfinite(read)) return false;
    }
    number = read;
    return true;
}

template<class N>
bool ClampNumber(N& number, double lowest, double highest) {
    // Compared as the field's own type: 0.1 as a float lies beside 0.1.
    const N inside = static_cast<N>(std::min(std::max(static_cast<double>(number), lowest), highest));
    return std::exchange(number, inside) != inside;
}

template<class V>
    requires(std::integral<V> || std::floating_point<V>)
class ValueKindFor<V> final : public PlainKind<V> {
public:
    std::string Expected() const override { return std::integral<V> ? "a whole number" : "a number"; }
    bool Read(const DataValue& from, void* value) const override { return ReadNumber(from.Text(), *static_cast<V*>(value)); }
    bool Clamp(void* value, double lowest, double highest) const override {
        return ClampNumber(*static_cast<V*>(value), lowest, highest);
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

// An enumeration whose values can be joined with | may name several, or none.
template<class E>
concept FlagEnum = requires(E flags) { { flags | flags } -> std::same_as<E>; };

template<class E>
    requires std::is_enum_v<E>
class ValueKindFor<E> final : public PlainKind<E> {
public:
    std::string Expected() const override {
        std::string names;
        for (const auto& [name, value] : Names()) names += (names.empty() ? "one of " : ", ") + std::string(name);
        return names;
    }
    bool Read(const DataValue& from, void* value) const override {
        E& result = *static_cast<E*>(value);
        if constexpr (FlagEnum<E>) {
            E all{};
            for (std::string_view left = from.Text(); !left.empty();) {
                E one;
                if (!Find(NextPart(left, ' '), one)) return false;
                all = all | one;
            }
            result = all;
            return true;
        } else {
            return Find(from.Text(), result);
        }
    }

private:
    static const auto& Names() {
        static const auto names = NamesOf(E{});
        return names;
    }
    static bool Find(std::string_view wanted, E& value) {
        for (const auto& [name, each] : Names()) {
            if (name != wanted) continue;
            value = each;
            return true;
        }
        return false;
    }
};

bool ReadColor(std::string_view text, Color& color);

template<glm::length_t size, class N>
class ValueKindFor<glm::vec<size, N>> final : public PlainKind<glm::vec<size, N>> {
public:
    std::string Expected() const override { return fmt::format("{} numbers", size) + (size == 4 ? " or a colour" : ""); }
    bool Read(const DataValue& from, void* value) const override {
        auto& vector = *static_cast<glm::vec<size, N>*>(value);
        if constexpr (std::is_same_v<glm::vec<size, N>, Color>) {
            if (from.Text().starts_with('#')) return ReadColor(from.Text(), vector);
        }
        glm::vec<size, N> read{};
        std::string_view left = from.Text();
        for (glm::length_t i = 0; i < size; ++i) {
            if (!ReadNumber(NextPart(left, ' '), read[i])) return false;
        }
        if (!left.empty()) return false;
        vector = read;
        return true;
    }
    bool Clamp(void* value, double lowest, double highest) const override {
        auto& vector = *static_cast<glm::vec<size, N>*>(value);
        bool hasChanged = false;
        for (glm::length_t i = 0; i < size; ++i) hasChanged |= ClampNumber(vector[i], lowest, highest);
        return hasChanged;
    }
};

template<>
class ValueKindFor<Quat> final : public PlainKind<Quat> {
public:
    std::string Expected() const override { return "3 angles in degrees"; }
    bool Read(const DataValue& from, void* value) const override {
        Vec3 degrees;
        if (!KindOf<Vec3>().Read(from, &degrees)) return false;
        *static_cast<Quat*>(value) = FromAngles(degrees);
        return true;
    }
};

template<>
class ValueKindFor<Curve> final : public PlainKind<Curve> {
public:
    std::string Expected() const override { return "the name of an ease, or points of time and value, separated by commas"; }
    bool Read(const DataValue& from, void* value) const override;
};

template<class T>
class ValueKindFor<Ref<T>> final : public ValueKind {
    static_assert(requires { sizeof(T); }, "Describe a link where the header of its class is included: in the source file");

public:
    std::string Expected() const override { return "the path of an object, or the name of a template, that fits here"; }
    bool Read(const DataValue& from, void* value) const override {
        Ref<T>& link = *static_cast<Ref<T>*>(value);
        if (from.Text().empty()) {
            link = nullptr;
            return true;
        }
        for (Tracked* target : from.LinkTargets()) {
            if (T* found = dynamic_cast<T*>(target)) {
                link = found;
                return true;
            }
        }
        return false;
    }
    void Copy(const void* from, void* to, const CopyLinks& links) const override {
        *static_cast<Ref<T>*>(to) = links.Follow(*static_cast<const Ref<T>*>(from));
    }
};

template<class V>
class ValueKindFor<std::vector<V>> final : public ValueKind {
public:
    std::string Expected() const override { return "a list, its entries separated by commas, each " + KindOf<V>().Expected(); }
    bool Read(const DataValue& from, void* value) const override {
        std::vector<V> entries;
        if (from.IsElement() && from.Element().first_child().type() == pugi::node_element) {
            for (const pugi::xml_node child : from.Element().children()) {
                const DataValue entry = from.Child(child);
                if (!Append(entry, &entries)) ReportUnread(entry, child.name(), KindOf<V>(), "the entry is left out");
            }
        } else {
            for (std::string_view left = from.Text(); !left.empty();) {
                const DataValue entry = from.Part(NextPart(left, ','));
                if (Append(entry, &entries)) continue;
                if (!std::is_pointer_v<V>) return false;  // of numbers, each has its place
                ReportUnread(entry, "an entry", KindOf<V>(), "it is left out");
            }
        }
        *static_cast<std::vector<V>*>(value) = std::move(entries);
        return true;
    }
    const ValueKind& WrongPart(DataValue& from) const override {
        for (std::string_view left = from.Text(); !left.empty();) {
            const DataValue part = from.Part(NextPart(left, ','));
            V entry{};
            if (KindOf<V>().Read(part, &entry)) continue;
            from = part;
            break;
        }
        return KindOf<V>();
    }
    bool Append(const DataValue& from, void* value) const override {
        V entry{};
        if (!KindOf<V>().Read(from, &entry)) return false;
        static_cast<std::vector<V>*>(value)->push_back(std::move(entry));
        return true;
    }
    void Copy(const void* from, void* to, const CopyLinks& links) const override {
        const std::vector<V>& original = *static_cast<const std::vector<V>*>(from);
        std::vector<V>& copy = *static_cast<std::vector<V>*>(to);
        if constexpr (isPlain<V>) {
            copy = original;
        } else {
            copy.clear();
            copy.resize(original.size());
            for (std::size_t i = 0; i < original.size(); ++i) KindOf<V>().Copy(&original[i], &copy[i], links);
        }
    }
    bool Clamp(void* value, double lowest, double highest) const override {
        bool hasChanged = false;
        if constexpr (!std::is_same_v<V, bool>) {
            for (V& entry : *static_cast<std::vector<V>*>(value)) hasChanged |= KindOf<V>().Clamp(&entry, lowest, highest);
        }
        return hasChanged;
    }
};

// The names of attributes and child elements are the keys. What can't be a name stands in an attribute `key`.
template<class K, class V>
class ValueKindFor<std::map<K, V>> final : public ValueKind {
public:
    std::string Expected() const override {
        return fmt::format("an element whose attributes or child elements are named by key, each {}", KindOf<V>().Expected());
    }
    bool Read(const DataValue& from, void* value) const override {
        std::map<K, V> entries;
        if (!ReadOnTop(from, &entries)) return false;
        *static_cast<std::map<K, V>*>(value) = std::move(entries);
        return true;
    }
    bool ReadOnTop(const DataValue& from, void* value) const override {
        if (!from.IsElement()) return false;
        std::map<K, V>& entries = *static_cast<std::map<K, V>*>(value);
        const auto add = [&](const char* name, const DataValue& entry) {
            K key{};
            if (!KindOf<K>().Read(from.Part(name), &key)) {
                ReportUnread(entry.Part(name), "a key", KindOf<K>(), "the entry is left out");
                return;
            }
            const auto known = entries.find(key);
            V read{};
            if (known != entries.end() ? KindOf<V>().ReadOnTop(entry, &known->second) : KindOf<V>().Read(entry, &read)) {
                if (known == entries.end()) entries.emplace(std::move(key), std::move(read));
            } else {
                ReportUnread(entry, name, KindOf<V>(), known == entries.end() ? "the entry is left out" : "the entry stays as it was");
            }
        };
        for (const pugi::xml_attribute attribute : from.Element().attributes()) add(attribute.name(), from.Part(attribute.value()));
        for (const pugi::xml_node child : from.Element().children()) {
            const pugi::xml_attribute key = child.attribute("key");
            add(key ? key.value() : child.name(), from.Child(child));
        }
        return true;
    }
    void Copy(const void* from, void* to, const CopyLinks& links) const override {
        std::map<K, V>& copy = *static_cast<std::map<K, V>*>(to);
        copy.clear();
        for (const auto& [key, each] : *static_cast<const std::map<K, V>*>(from)) KindOf<V>().Copy(&each, &copy[key], links);
    }
};

// Tells a value that was written from one that wasn't.
template<class V>
class ValueKindFor<std::optional<V>> final : public ValueKind {
public:
    std::string Expected() const override { return KindOf<V>().Expected(); }
    bool Read(const DataValue& from, void* value) const override {
        V read{};
        if (!KindOf<V>().Read(from, &read)) return false;
        *static_cast<std::optional<V>*>(value) = std::move(read);
        return true;
    }
    void Copy(const void* from, void* to, const CopyLinks& links) const override {
        const std::optional<V>& original = *static_cast<const std::optional<V>*>(from);
        std::optional<V>& copy = *static_cast<std::optional<V>*>(to);
        copy.reset();
        if (original) KindOf<V>().Copy(&*original, &copy.emplace(), links);
    }
    bool Clamp(void* value, double lowest, double highest) const override {
        std::optional<V>& read = *static_cast<std::optional<V>*>(value);
        return read && KindOf<V>().Clamp(&*read, lowest, highest);
    }
};

// A record: its described fields are read and copied, the others start fresh.
template<class T>
    requires(Described<T> && !std::is_base_of_v<Tracked, T>)
class ValueKindFor<T> final : public ValueKind {
public:
    std::string Expected() const override { return "an element with fields"; }
    bool Read(const DataValue& from, void* value) const override {
        if (!from.IsElement()) return false;
        DescriptionOf<T>().Read(from, value);
        return true;
    }
    bool ReadOnTop(const DataValue& from, void* value) const override {
        if (!from.IsElement()) return false;
        DescriptionOf<T>().ReadOverrides(from, value);
        return true;
    }
    void Copy(const void* from, void* to, const CopyLinks& links) const override { DescriptionOf<T>().Copy(from, to, links); }
};

template<class V>
const ValueKind& KindOf() {
    static const ValueKindFor<V> kind;
    return kind;
}

}
