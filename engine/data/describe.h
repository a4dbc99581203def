#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <limits>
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
    virtual bool Read(const DataValue& from, void* value) const = 0;
    // Links to what is copied together with the value lead into the copy.
    virtual void Copy(const void* from, void* to, const CopyLinks& links) const = 0;
    // Outside the range, the nearest value inside it. False if nothing had to change.
    virtual bool Clamp(void*, double /*lowest*/, double /*highest*/) const { return false; }
};

template<class V> const ValueKind& KindOf();

struct Field {
    std::string name;
    std::ptrdiff_t offset;
    const ValueKind* kind;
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

// The authored fields of one class, in the order of its Describe function.
struct Description {
    std::vector<Field> fields;

    const Field* Find(std::string_view name) const;
    void Copy(const void* from, void* to, const CopyLinks& links) const;
};

template<class T> Description Describe();

template<class T>
class Fields {
public:
    explicit Fields(Description& description) : description(description) {}

    template<class Owner, class V>
    Field& operator()(std::string name, V Owner::*member) {
        static_assert(std::is_base_of_v<Owner, T>);
        V T::*own = member;
        static_assert(sizeof(own) == sizeof(std::ptrdiff_t));
        return description.fields.emplace_back(Field{std::move(name), std::bit_cast<std::ptrdiff_t>(own), &KindOf<V>()});
    }

    // The fields that a base class describes.
    template<class Base>
    void Include() {
        static_assert(std::is_base_of_v<Base, T>);
        Description inherited = Describe<Base>();
        T* const anywhere = reinterpret_cast<T*>(std::uintptr_t{4096});
        const std::ptrdiff_t start =
            reinterpret_cast<char*>(static_cast<Base*>(anywhere)) - reinterpret_cast<char*>(anywhere);
        for (Field& field : inherited.fields) {
            field.offset += start;
            description.fields.push_back(std::move(field));
        }
    }

private:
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
