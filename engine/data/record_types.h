/*
 * Lets a field hold a record whose class is chosen by the data. Each family has a list, filled
 * through RecordTypes::Add, that ties a class name to a factory and a field description.
 * RecordPointerKind looks up the class named by an element, makes the record and passes its fields
 * to that description; for copying it goes the other way, from the record's runtime type to its
 * entry. A class must therefore be added before data that names it is read.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/data/kinds.h"

namespace engine {

// The classes of one family that authored data chooses among: rewards, shapes, conditions.
// The text that names a class is fixed, so it may also be part of preference keys and analytics.
//
//     std::vector<std::unique_ptr<Reward>> rewards;                  // a field; shared_ptr works as well
//     RecordTypes<Reward>::Add<CoinReward>("CoinReward");            // in the room's Register function
//     <rewards> <CoinReward count="5"/> <SkinReward skin="Cat"/> </rewards>
template<class Base>
class RecordTypes {
public:
    // A T has to derive from Base and be default constructible. Base needs a virtual destructor,
    // because records are deleted through it, and being polymorphic is also what lets typeid in Of
    // see the real class.
    struct Type {
        std::string name;
        std::type_index index;
        const Description* description;
        std::unique_ptr<Base> (*make)();
        void* (*whole)(const Base&);  // the record as its own class, which the fields' offsets count from
    };

    template<class T>
    static void Add(std::string name) {
        // The first class added under a name keeps it; adding again changes nothing.
        if (Find(name)) return;
        types.push_back({std::move(name), typeid(T), &DescriptionOf<T>(),
                         []() -> std::unique_ptr<Base> { return std::make_unique<T>(); },
                         [](const Base& record) -> void* { return const_cast<T*>(static_cast<const T*>(&record)); }});
    }
    static const Type* Find(std::string_view name) {
        return FindWhere([&](const Type& type) { return type.name == name; });
    }
    static const Type* Of(const Base& record) {
        return FindWhere([&](const Type& type) { return type.index == typeid(record); });
    }
    // Empty for a class that was never added.
    static std::string_view NameOf(const Base& record) {
        const Type* const type = Of(record);
        return type ? std::string_view(type->name) : std::string_view();
    }
    static const std::vector<Type>& All() { return types; }

private:
    template<class Condition>
    static const Type* FindWhere(Condition condition) {
        const auto found = std::find_if(types.begin(), types.end(), condition);
        // Points into the vector, so the result is good only until the next Add, which may move
        // the entries.
        return found == types.end() ? nullptr : &*found;
    }

    // One list for each Base, shared by all source files that include this header.
    inline static std::vector<Type> types;
};

template<class Pointer>
class RecordPointerKind : public ValueKind {
    using Types = RecordTypes<typename Pointer::element_type>;

public:
    std::string Expected() const override {
        std::string names;
        for (const auto& type : Types::All()) names += (names.empty() ? "one of the classes " : ", ") + type.name;
        return names;
    }
    bool Read(const DataValue& from, void* value) const override {
        const auto* const type = TypeIn(from);
        if (!type) return false;
        auto record = type->make();
        // Fields are read into the new record before the pointer is replaced. With an unknown
        // class the method has already returned, and the old record stays.
        type->description->Read(from, type->whole(*record));
        *static_cast<Pointer*>(value) = std::move(record);
        return true;
    }
    bool ReadOnTop(const DataValue& from, void* value) const override {
        const Pointer& record = *static_cast<const Pointer*>(value);
        const auto* const type = TypeIn(from);
        // Fields can be laid over a record only if it has the same class. A CoinReward written
        // over a CoinReward keeps the fields that are not mentioned; a SkinReward written there
        // replaces the record with a new one.
        if (!type || !record || Types::Of(*record) != type) return Read(from, value);
        type->description->ReadOverrides(from, type->whole(*record));
        return true;
    }
    void Copy(const void* from, void* to, const CopyLinks& links) const override {
        const Pointer& original = *static_cast<const Pointer*>(from);
        Pointer& copy = *static_cast<Pointer*>(to);
        // The target must already be a constructed pointer. It is cleared first, so an empty
        // original, or one whose class was never added, leaves the copy empty.
        copy = nullptr;
        const auto* const type = original ? Types::Of(*original) : nullptr;
        if (!type) return;
        // The copy gets a record of its own, with shared_ptr too, so later overrides on it do not
        // reach the original.
        auto record = type->make();
        type->description->Copy(type->whole(*original), type->whole(*record), links);
        copy = std::move(record);
    }

private:
    static const auto* TypeIn(const DataValue& from) {
        const pugi::xml_attribute name = from.Element().attribute("class");
        // A class attribute goes before the element's name, so an element named after its field
        // can still say which class it holds. Plain text has no class and gives null.
        return from.IsElement() ? Types::Find(name ? name.value() : from.Element().name()) : nullptr;
    }
};

template<class Base>
class ValueKindFor<std::unique_ptr<Base>> final : public RecordPointerKind<std::unique_ptr<Base>> {};
template<class Base>
class ValueKindFor<std::shared_ptr<Base>> final : public RecordPointerKind<std::shared_ptr<Base>> {};

}
