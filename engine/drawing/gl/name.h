#pragma once

#include <utility>

#include <GLES3/gl3.h>

namespace engine::gl {

// Of the context that is drawn with now; 0 after the display has closed. With a context goes all that it gave out: there is
// nothing left to delete then, and the next one may give the same names to others.
int ContextNumber();

// Owns one name that the driver gave out. It has to go before the display closes, which Application::Stop sees to.
template<auto Delete>
class Name {
public:
    Name() = default;
    explicit Name(GLuint value) : value(value), context(ContextNumber()) {}
    Name(Name&& other) noexcept : value(std::exchange(other.value, 0)), context(other.context) {}
    Name& operator=(Name&& other) noexcept {
        std::swap(value, other.value);
        std::swap(context, other.context);
        return *this;
    }
    ~Name() {
        if (value && context == ContextNumber()) Delete(value);
    }

    operator GLuint() const { return value; }

private:
    GLuint value = 0;
    int context = 0;
};

}
