/*
 * Names the spinner's fields and turns its object by speed times frame time, so the pace doesn't
 * depend on the frame rate.
 */
#include "tests/engine/example/spinner.h"

#include "engine/objects/object.h"
#include "engine/time/time.h"

void Spinner::Describe(engine::Fields<Spinner>& fields) {
    fields("speed", &Spinner::speed).Range(0, 720);
    fields("axis", &Spinner::axis);
    fields("isBackwards", &Spinner::isBackwards);
}

void Spinner::OnFrame() {
    const float angle = speed * engine::Time::FrameTime();
    transform.Rotate(axis * (isBackwards ? -angle : angle));
}
