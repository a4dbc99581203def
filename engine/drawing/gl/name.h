#pragma once

#include <utility>

#include <GLES3/gl3.h>

namespace engine::gl {

// False after the display has closed: what it owned is gone then, and there is nothing left to delete.
bool HasContext();

// Owns one name that the driver gave out. It has to go before the display closes, which Application::Stop sees to.
template<auto Delete>
class Name {
public:
    Name() = default;
    explicit Name(GLuint value) : value(value) {}
    Name(Name&& other) noexcept : value(std::exchange(other.value, 0)) {}
    Name& operator=(Name&& other) noexcept {
        std::swap(value, other.value);
        return *this;
    }
    ~Name() {
        if (value && HasContext()) Delete(value);
    }

    operator GLuint() const { return value; }

private:
    GLuint value = 0;
};

}
