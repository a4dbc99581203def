#pragma once

#include "engine/interface/rectangle.h"

namespace engine {

// Keeps its rectangle clear of notches and rounded corners. It belongs directly below a top canvas, and leaves alone the
// sides that it doesn't keep.
class SafeArea final : public Component {
public:
    static void Describe(Fields<SafeArea>& fields);
    void OnCreated() override { Fit(); }
    void OnCanvasChanged() override { Fit(); }

private:
    void Fit();

    bool keepsSides = true;
    bool keepsTop = true;
    bool keepsBottom = true;
};

// Stretches its rectangle over the whole screen again, from within a SafeArea: for what lies along the screen's edges.
class WholeScreen final : public Component {
public:
    static void Describe(Fields<WholeScreen>&) {}
    void OnCreated() override { Fit(); }
    void OnCanvasChanged() override { Fit(); }

private:
    void Fit();
};

}
