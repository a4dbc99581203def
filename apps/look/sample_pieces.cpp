/*
 * Lays a page of interface pieces on a canvas in the picture that is already open, with two
 * windows if asked, and runs frames until the given time has passed. The screen is resized and a
 * frame of no length is run before anything is built, so that the canvas is made at its final
 * size.
 */
#include "apps/look/sample_pieces.h"

#include "engine/application/application.h"
#include "engine/input/screen.h"
#include "engine/interface/canvas.h"
#include "engine/objects/object.h"
#include "engine/platform/display.h"
#include "utilities/windows/windows_data_base.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using utilities::windows::WindowBehavior;
using utilities::windows::WindowsDataBase;
using utilities::windows::WindowsService;

namespace {

void OpenWindows() {
    auto base = std::make_unique<WindowsDataBase>();
    for (const char* name : {"samples/gift_window", "samples/question_window"}) {
        if (auto* const window = Resources::Load<WindowBehavior>(name)) base->all.push_back(window);
    }
    // Has to be there before the windows are shown, since ShowWindow is given only their keys.
    Resources::Add("WindowsDataBase", std::move(base));
    Canvas& root = Object::Create("Windows").Add<Canvas>();
    root.SetOrder(1);
    WindowsService::AddRoot(root);
    for (const char* key : {"samples/Gift", "samples/Question"}) {
        WindowsService::ShowWindow({.key = key, .parent = nullptr, .dependencies = {}});
    }
}

}

void ShowPieces(Words numbers) {
    const float notch = NumberAt(numbers, 3, 0);  // at the top, and at the left once the phone is turned
    const int width = Display::Current()->Width(), height = Display::Current()->Height();
    Screen::Resize(width, height, width > height ? Vec4(notch, 0, 0, 0) : Vec4(0, 0, 0, notch));
    Application::Frame(0);  // the screen is as large from here on
    Object& canvas = Object::Create("Page");
    canvas.Add<Canvas>();
    if (const Object* const page = Resources::Load<Object>("samples/pieces")) Instantiate(*page, &canvas);
    if (NumberAt(numbers, 4, 0) != 0) OpenWindows();
    // 1.5 seconds make about 90 frames; 0 makes none.
    for (float left = NumberAt(numbers, 2, 1.5f); left > 0; left -= 1.0f / 60) Application::Frame(1.0 / 60);
}
