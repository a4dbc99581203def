#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// A class lists its authored fields once, and loading, defaults, range checks, links, copies and messages follow:
//
//     struct Spinner : engine::Component {
//         float speed = 90;  // degrees a second
//         engine::Ref<engine::Object> target;
//
//         static void Describe(engine::Fields<Spinner>& fields) {
//             fields("speed", &Spinner::speed).Range(-720, 720);
//             fields("target", &Spinner::target);
//         }
//     };
//
//     <Spinner speed="45" target="../Lamp"/>
//
// Simple values are attributes; lists, maps and records are child elements. kinds.h lists all kinds.
// An enumeration lists its names in a function beside it:
//
//     inline engine::EnumNames<Shape> NamesOf(Shape) { return {{"Box", Shape::Box}, {"Ball", Shape::Ball}}; }
namespace engine {

class DataValue;
class CopyLinks;

// How values of one C++ type are read, copied and named in messages. KindOf<V>() gives the one for V; see kinds.h.
class ValueKind {
public:
    virtual ~ValueKind() = default;
    // For messages: "a number", "one of Box, Ball".
    virtual std::string Expected() const = 0;
    // False if the text isn't what is expected; the value then stays as it was.
    // Faults inside lists and records are reported where they stand, and cost that entry or field alone.
    virtual bool Read(const DataValue& from, void* value) const = 0;
    // The same on top of what stands there: a record keeps its other fields, a map its other entries.
    virtual bool ReadOnTop(const DataValue& from, void* value) const { return Read(from, value); }
    // For messages about a text that can't be read: narrows it to the first part that is wrong, and says what that part
    // is expected to be.
    virtual const ValueKind& WrongPart(DataValue&) const { return *this; }
    // For lists: one more entry.
    virtual bool Append(const DataValue&, void*) const { return false; }
    // Links to what is copied together with the value lead into the copy.
    virtual void Copy(const void* from, void* to, const CopyLinks& links) const = 0;
    // Outside the range, the nearest value inside it. False if nothing had to change.
    virtual bool Clamp(void*, double /*lowest*/, double /*highest*/) const { return false; }
};

template<class V> const ValueKind& KindOf();

struct Field {
    std::string name;
    std::ptrdiff_t offset;
    const ValueKind* kind = nullptr;
    double lowest = -std::numeric_limits<double>::infinity();
    double highest = std::numeric_limits<double>::infinity();
    bool isRequired = false;

    Field& Range(double from, double to) {
        lowest = from;
        highest = to;
        return *this;
    }
    // The asset validation reports an entry without it.
    Field& Required() {
        isRequired = true;
        return *this;
    }
};

// A method that authored data can bind to an event, with no argument or one authored value.
struct Operation {
    std::string name;
    std::ptrdiff_t offset = 0;  // from the whole object to the class that has the method
    const ValueKind* argumentKind = nullptr;
    std::shared_ptr<void> (*makeArgument)() = nullptr;
    std::shared_ptr<const void> method;
    void (*call)(const void* method, void* target, const void* argument) = nullptr;

    void Run(void* whole, const void* argument) const { call(method.get(), static_cast<char*>(whole) + offset, argument); }
};

// What authored data can set and call on one class, in the order of its Describe function.
struct Description {
    std::vector<Field> fields;
    std::vector<Operation> operations;

    const Field* Find(std::string_view name) const;
    const Operation* FindOperation(std::string_view name) const;

    // Takes an element's attributes and child elements. Reports what fits no field and goes on.
    void Read(const DataValue& from, void* whole) const;
    // The same on top of values that stand already, so nothing is missing.
    void ReadOverrides(const DataValue& from, void* whole) const;
    void Copy(const void* from, void* to, const CopyLinks& links) const;

private:
    using Reading = bool (ValueKind::*)(const DataValue& from, void* value) const;
    void ReadFields(const DataValue& from, void* whole, Reading read) const;
};

template<class T> Description Describe();

template<class T>
class Fields {
public:
    explicit Fields(Description& description) : description(description) {}

    // A list without a name takes all child elements that are no fields: `fields("", &Model::parts)`.
    template<class Owner, class V>
        requires(!std::is_function_v<V>)
    Field& operator()(std::string name, V Owner::*member) {
        static_assert(std::is_base_of_v<Owner, T>);
        V T::*own = member;
        static_assert(sizeof(own) == sizeof(std::ptrdiff_t));
        return description.fields.emplace_back(Field{std::move(name), std::bit_cast<std::ptrdiff_t>(own), &KindOf<V>()});
    }

    // What data can't set, but a copy takes over from its original.
    template<class Owner, class V>
    void Copied(V Owner::*member) { (*this)("(copied)", member); }

    // Lets authored data bind a method: `fields.Operation("Show", &Window::Show)`.
    template<class Owner>
    void Operation(std::string name, void (Owner::*method)()) {
        AddOperation<Owner>(std::move(name), method, [](const void* stored, void* target, const void*) {
            (static_cast<Owner*>(target)->**static_cast<void (Owner::* const*)()>(stored))();
        });
    }
    template<class Owner, class Argument>
    void Operation(std::string name, void (Owner::*method)(Argument)) {
        using Value = std::remove_cvref_t<Argument>;
        engine::Operation& added =
            AddOperation<Owner>(std::move(name), method, [](const void* stored, void* target, const void* argument) {
                (static_cast<Owner*>(target)->**static_cast<void (Owner::* const*)(Argument)>(stored))(
                    *static_cast<const Value*>(argument));
            });
        added.argumentKind = &KindOf<Value>();
        added.makeArgument = []() -> std::shared_ptr<void> { return std::make_shared<Value>(); };
    }

    // The fields that a base class describes.
    template<class Base>
    void Include() {
        static_assert(std::is_base_of_v<Base, T>);
        Description inherited = Describe<Base>();
        for (Field& field : inherited.fields) {
            field.offset += StartOf<Base>();
            description.fields.push_back(std::move(field));
        }
        for (engine::Operation& operation : inherited.operations) {
            operation.offset += StartOf<Base>();
            description.operations.push_back(std::move(operation));
        }
    }

private:
    template<class Base>
    static std::ptrdiff_t StartOf() {
        T* const anywhere = reinterpret_cast<T*>(std::uintptr_t{4096});
        return reinterpret_cast<char*>(static_cast<Base*>(anywhere)) - reinterpret_cast<char*>(anywhere);
    }

    template<class Owner, class Method>
    engine::Operation& AddOperation(std::string name, Method method, void (*call)(const void*, void*, const void*)) {
        static_assert(std::is_base_of_v<Owner, T>);
        engine::Operation& added = description.operations.emplace_back();
        added.name = std::move(name);
        added.offset = StartOf<Owner>();
        added.method = std::make_shared<Method>(method);
        added.call = call;
        return added;
    }

    Description& description;
};

// The class whose Describe function T has: its own, or an inherited one.
template<class Author>
Author* DescribedBy(void (*)(Fields<Author>&));

template<class T>
concept Described = requires { DescribedBy(&T::Describe); };

template<class T>
Description Describe() {
    Description description;
    if constexpr (Described<T>) {
        using Author = std::remove_pointer_t<decltype(DescribedBy(&T::Describe))>;
        Fields<T> fields(description);
        if constexpr (std::is_same_v<Author, T>) T::Describe(fields);
        else fields.template Include<Author>();
    }
    return description;
}

// Made once for each class.
template<class T>
const Description& DescriptionOf() {
    static const Description description = Describe<T>();
    return description;
}

}
