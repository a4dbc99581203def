/*
 * Saves an enlarged picture of the screen when the key is pressed. The routine draws it at the end
 * of the frame, then leaves the writing to a worker so that the game needn't wait for the disk.
 */
#include "utilities/diagnostics/take_screenshot.h"

#include "engine/application/large_picture.h"
#include "engine/input/input.h"
#include "engine/jobs/jobs.h"
#include "engine/log/log.h"
#include "engine/maths/random.h"
#include "engine/storage/storage.h"

using namespace engine;

namespace utilities::diagnostics {

void TakeScreenshot::OnFrame() {
    if (Input::WasPressed(Key::Screenshot)) StartRoutine(Save());
}

Routine TakeScreenshot::Save() {
    co_await EndOfFrame();
    gl::Pixels picture = DrawLargePicture(4);
    if (picture.bytes.empty()) co_return;
    const std::filesystem::path folder = Storage::Absolute("Screenshots");
    // The number is padded to seven digits: 42 gives screen0000042.png.
    const std::string file = folder / fmt::format("screen{:07}.png", Random::Int(0, 9'999'999));
    // The picture moves into the function, which owns all it needs on the worker; `picture` isn't
    // to be used after this.
    const auto write = [picture = std::move(picture), folder, file] {
        std::error_code ignored;  // saving tells of it
        std::filesystem::create_directories(folder, ignored);
        return picture.Save(file);
    };
    const bool isSaved = co_await OnWorker(write);
    if (isSaved) Log::Information("the screen is saved as {}", file);
}

}
