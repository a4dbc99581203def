/*
 * Takes the canvases through each frame and finds what a finger meets. BeginFrame fits them to the
 * screen, Layout places their rectangles, Prepare rebuilds changed draw lists and works out which
 * areas and cameras need drawing, and Draw brings those areas to the display. Draw relies on the
 * lowest canvas and the redraw areas that Prepare leaves behind, so it has to come after it. The
 * shared list of canvases runs from bottom to top: drawing goes through it forwards, the search
 * for touches backwards.
 */
#include "engine/interface/interface.h"

#include <algorithm>
#include <utility>

#include "engine/data/record_types.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/frame_costs.h"
#include "engine/drawing/gl/draw.h"
#include "engine/drawing/gl/texture.h"
#include "engine/drawing/world_drawing.h"
#include "engine/input/screen.h"
#include "engine/interface/beckons.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_drawing.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/canvas_renderer.h"
#include "engine/interface/fades_away.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/joystick.h"
#include "engine/interface/layout_groups.h"
#include "engine/interface/mask.h"
#include "engine/interface/may_rest.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/safe_area.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "engine/interface/still_sheet.h"
#include "engine/interface/toggle.h"
#include "engine/interface/touches.h"
#include "engine/interface/wide_place.h"
#include "engine/interface/world_label.h"
#include "engine/platform/display.h"
#include "engine/scenes/scenes.h"

namespace engine {

Interface::State Interface::state;

// The strings are the names by which data asks for a type, so changing one breaks the data that
// uses it.
void RegisterInterface() {
    AssetTypes::Add<Fonts>("Fonts");
    AssetTypes::Add<Sprite>("Sprite");
    AssetTypes::Add<TextStyle>("TextStyle");
    RecordTypes<SpriteLayer>::Add<BoxLayer>("Box");
    RecordTypes<SpriteLayer>::Add<PathLayer>("Path");
    RecordTypes<SpriteLayer>::Add<BeamLayer>("Beam");
    ComponentTypes::Add<Beckons>("Beckons");
    ComponentTypes::Add<Button>("Button");
    ComponentTypes::Add<Canvas>("Canvas");
    ComponentTypes::Add<CanvasGroup>("CanvasGroup");
    ComponentTypes::Add<ColumnGroup>("ColumnGroup");
    ComponentTypes::Add<FadesAway>("FadesAway");
    ComponentTypes::Add<FitToContent>("FitToContent");
    ComponentTypes::Add<GridGroup>("GridGroup");
    ComponentTypes::Add<Image>("Image");
    ComponentTypes::Add<InputField>("InputField");
    ComponentTypes::Add<Joystick>("Joystick");
    ComponentTypes::Add<LayoutItem>("LayoutItem");
    ComponentTypes::Add<Mask>("Mask");
    ComponentTypes::Add<MayRest>("MayRest");
    ComponentTypes::Add<ModelPicture>("ModelPicture");
    ComponentTypes::Add<Rectangle>("Rectangle");
    ComponentTypes::Add<RowGroup>("RowGroup");
    ComponentTypes::Add<SafeArea>("SafeArea");
    ComponentTypes::Add<ScrollView>("ScrollView");
    ComponentTypes::Add<Slider>("Slider");
    ComponentTypes::Add<Text>("Text");
    ComponentTypes::Add<Toggle>("Toggle");
    ComponentTypes::Add<WholeScreen>("WholeScreen");
    ComponentTypes::Add<WidePlace>("WidePlace");
    ComponentTypes::Add<WorldLabel>("WorldLabel");
}

// Of what the graphics card knew.
void Interface::MakeAllAnew() {
    WorldDrawing::LoseAll();
    Fonts::Atlas().LoseTexture();
    // Draw and DrawAll make these again when they next need them.
    state.renderer = nullptr;
    state.fading = nullptr;
    state.stillSheet = nullptr;
    for (Canvas* canvas : FindAllAnywhere<Canvas>(true)) {
        // Canvases that have no buffers yet are left without.
        if (canvas->buffers) canvas->buffers = std::make_unique<CanvasBuffers>();
    }
    for (ModelPicture* picture : FindAllAnywhere<ModelPicture>(true)) picture->TakeAgain();
}

void Interface::BeginFrame() {
    // The exchange clears the flag, so one new context leads to one rebuilding.
    if (Display::Current() && std::exchange(Display::Current()->isContextNew, false)) MakeAllAnew();
    const Vec2 screen(Screen::Width(), Screen::Height());
    if (state.screen == screen && state.safeArea == Screen::SafeArea()) return;
    state.screen = screen;
    state.safeArea = Screen::SafeArea();
    ++Rectangle::canvasChanges;
    for (Canvas* canvas : FindAllAnywhere<Canvas>(true)) {
        if (canvas->rectangle && canvas->rectangle->isFixed) canvas->FitToScreen();
    }
}

const std::vector<Canvas*>& Interface::Canvases() {
    if (!state.isSorted) {
        std::stable_sort(state.canvases.begin(), state.canvases.end(), [](const Canvas* a, const Canvas* b) {
            // Overlay counts before order: a canvas of another mode with order 10 still lies below
            // an overlay with order 0. Those that are equal keep their order in the list, as the
            // sort is stable.
            return std::pair(a->mode == CanvasMode::Overlay, a->order) < std::pair(b->mode == CanvasMode::Overlay, b->order);
        });
        state.isSorted = true;
    }
    return state.canvases;
}

void Interface::Layout() {
    WorldLabel::PlaceAll();
    // An index, and Canvases() asked anew each round, keep the loop valid and the list sorted if a
    // layout adds or removes a canvas.
    for (int i = 0; i < static_cast<int>(Canvases().size()); ++i) CanvasLayout::RunMarked(state.canvases[i]->Rect());
}

void Interface::RebuildNow(Object& object) { CanvasLayout::RunAll(object); }

void Interface::Prepare() {
    // Before the check below, so that leaving windows come to their end even while the display
    // isn't watched.
    FadesAway::Advance();
    if (!Display::IsWatched()) return;
    state.rebuiltCanvases = 0;
    state.movesSwiftly = false;
    WorldDrawing::BeginFrame();
    Display& display = *Display::Current();
    display.redraw.Begin();
    // Counts the frames since the last change of scene. When Changes() goes from 3 to 4 this gives
    // 0, then 1, 2 and so on while it stays at 4.
    state.frameOfScene = std::exchange(state.scene, Scenes::Changes()) == Scenes::Changes() ? state.frameOfScene + 1 : 0;
    if (std::exchange(display.isLost, false)) display.redraw.AddAll();
    ModelPicture::TakeNext();  // what the frame before has asked for: it had enough to do with what is new
    BuildLists();
    // A canvas that came, went or changed places isn't told by the draw lists that remain, so the
    // whole screen is drawn.
    if (state.drawn != state.canvases) display.redraw.AddAll();
    state.drawn = state.canvases;
    RedrawChanges();
    // With curtains this time. BuildLists passes them over, so that the lists below a curtain are
    // ready when it opens, but drawing may start at it.
    state.lowest = LowestSeen(true);
    // LowestSeen also gives 0 when nothing covers the screen, so the canvas it names has to be
    // asked again.
    const bool isCovered = !state.canvases.empty() && state.canvases[state.lowest]->List().covering >= 0;
    const std::optional<Area> firstLook = isCovered ? FirstLook() : std::nullopt;
    constexpr Area all{Vec2(0), Vec2(1)};
    for (Camera* camera : Camera::All()) {
        if (!camera->HasOwnPicture()) {
            // Cameras that draw straight to the screen rest behind a cover, except for the strips
            // of FirstLook.
            camera->isHidden = isCovered && !firstLook;
            camera->drawnPart = firstLook.value_or(all);
            continue;
        }
        // A camera with its own picture can rest if that is shown only beneath a cover. Otherwise
        // it is drawn now, as the areas showing its changes must be known before Draw.
        camera->isHidden = camera->Texture() && Hides(*camera->Texture());
        camera->drawnPart = all;
        if (camera->isHidden) continue;
        const Area changed = WorldDrawing::Draw(*camera);
        if (!changed.IsEmpty()) RedrawWhereShown(*camera->Texture(), changed);
    }
}

// What is hidden waits until it is seen again.
void Interface::BuildLists() {
    // Building a list can end its covering, which uncovers canvases that this round skipped.
    // Another round follows only if the start has moved down, so the loop must end.
    std::size_t lowest = 0;
    do {
        lowest = LowestSeen(false);
        for (std::size_t i = lowest; i < state.canvases.size(); ++i) {
            Canvas& canvas = *state.canvases[i];
            if (!canvas.Rect().needsDrawing) continue;
            CanvasDrawing::Build(canvas, *canvas.drawList);
            ++state.rebuiltCanvases;
            state.movesSwiftly |= canvas.List().hasSwift;
        }
    } while (LowestSeen(false) < lowest);  // what covered the screen has just begun to go
}

// The topmost canvas that covers the screen, or the first of all.
std::size_t Interface::LowestSeen(bool withCurtains) {
    const std::vector<Canvas*>& all = Canvases();
    const auto covers = [&](const Canvas* each) { return each->List().covering >= 0 && (withCurtains || !each->isCurtain); };
    const auto found = std::find_if(all.rbegin(), all.rend(), covers);
    // Turns the reverse iterator into an index: of 5 canvases, with the one below the top found,
    // it is 4 - 1 = 3.
    return found == all.rend() ? 0 : all.rend() - found - 1;
}

void Interface::RedrawChanges() {
    for (std::size_t i = 0; i < state.canvases.size(); ++i) {
        DrawList& list = *state.canvases[i]->drawList;
        // Both kinds of change are cleared here, also for canvases below the cover, so that they
        // aren't drawn again in the next frame.
        if (std::exchange(list.isAllChanged, false)) Display::Current()->redraw.AddAll();
        for (const Area& area : list.changed.Areas()) RedrawSeen(area, i);
        list.changed.Clear();
    }
}

// What lies below a window goes on moving: a button that breathes, clouds. Only what shows of it needs to be drawn.
void Interface::RedrawSeen(Area changed, std::size_t canvas) {
    // Each canvas above takes away what it hides; once nothing is left, those further up needn't
    // be asked.
    for (std::size_t i = canvas + 1; i < state.canvases.size() && !changed.IsEmpty(); ++i) changed = state.canvases[i]->List().SeenBelow(changed);
    Display::Current()->redraw.Add(changed);
}

// A part of a texture, in its pixels.
void Interface::RedrawWhereShown(const gl::Texture& texture, const Area& part) {
    const Vec2 size(texture.Width(), texture.Height());
    const Area mixed = part.Grown(1);  // a pixel of the screen may mix it with those beside it
    // As shares of the texture: in one 200 pixels wide, a part from 50 to 99 grows to 49 to 100
    // and becomes 0.245 to 0.5.
    const Area share{mixed.min / size, mixed.max / size};
    for (std::size_t i = 0; i < state.canvases.size(); ++i) {
        const DrawList& list = state.canvases[i]->List();
        for (std::size_t k = 0; k < list.stamps.size(); ++k) {
            if (list.Picture(static_cast<int>(k)) != &texture) continue;
            const Area shown = list.areas[k].Common(list.stamps[k].PixelsShowing(share));
            // First the later stamps of the same canvas take away what they hide, then RedrawSeen
            // does the same for the canvases above.
            RedrawSeen(list.SeenBelow(shown, static_cast<int>(k) + 1), i);
        }
    }
}

// A new scene is drawn while its cover is still closed: shaders and shapes reach the graphics card then, not while it opens.
// It begins when the shapes are there. The first frame has enough to do with shadows, then each gets a strip of the screen.
std::optional<Area> Interface::FirstLook() {
    constexpr int started = 5, strips = 3;
    // Frames 0 to 4 give nothing. Frame 5 gives strip 0, an area without height, so the cameras
    // run but have no part of the screen to fill. Frames 6, 7 and 8 give the thirds from 0 to 1/3,
    // to 2/3 and to 1, and from frame 9 on there is nothing again.
    const int strip = state.frameOfScene - started;
    if (strip < 0 || strip > strips) return {};
    const auto edge = [](int number) { return static_cast<float>(std::max(number, 0)) / strips; };
    return Area{{0, edge(strip - 1)}, {1, edge(strip)}};
}

// Whether it is only shown where something covers it.
bool Interface::Hides(const gl::Texture& texture) {
    bool isFound = false;
    for (std::size_t i = 0; i < state.canvases.size(); ++i) {
        const DrawList& list = *state.canvases[i]->drawList;
        // The first stamp that can be seen: none in canvases below the lowest, those from the
        // covering one on in the lowest itself, and all in canvases above it.
        const int firstSeen = i < state.lowest ? static_cast<int>(list.stamps.size()) : i == state.lowest ? list.covering : 0;
        for (const DrawList::Batch& batch : list.batches) {
            const auto* const end = batch.textures + batch.textureCount;
            if (std::find(batch.textures, end, &texture) == end) continue;
            // A batch is judged as a whole. With firstSeen at 10, one that starts at 6 with 4
            // stamps ends before it and is hidden; with 5 stamps it counts as seen, whichever of
            // its textures the last stamp uses.
            if (batch.first + batch.count > firstSeen) return false;
            isFound = true;
        }
    }
    // A texture that no canvas shows isn't called hidden, so its camera goes on drawing.
    return isFound;
}

void Interface::Draw() {
    if (!Display::IsWatched() || Canvases().empty() || Display::Current()->isKept) return;
    FrameCosts::Enter(FrameStage::Interface);
    Display::Current()->Bind();
    if (!state.renderer) state.renderer = std::make_shared<CanvasRenderer>();
    if (!state.stillSheet) state.stillSheet = std::make_shared<StillSheet>();
    state.renderer->Begin({Screen::Width(), Screen::Height()});
    const Redraw& redraw = Display::Current()->redraw;
    if (redraw.IsWhole()) return DrawAll();
    for (const Area& part : redraw.Parts()) {
        const gl::Cut cut(part);
        DrawPart(part);
    }
}

void Interface::DrawAll() {
    state.stillSheet->Choose(state.canvases, state.lowest);
    // Taken out first and put back only if a canvas is still partly transparent; otherwise it is
    // released when this function ends.
    const std::shared_ptr<FadingCanvases> before = std::exchange(state.fading, nullptr);
    for (std::size_t i = state.lowest; i < state.canvases.size(); ++i) {
        const Canvas& canvas = *state.canvases[i];
        const DrawList& list = canvas.List();
        // An opaque canvas can start at its covering stamp, as that hides the ones before it. A
        // partly transparent one is drawn as a whole through state.fading.
        if (list.opacity == 1 || list.stamps.empty()) {
            state.stillSheet->Draw(canvas, std::max(list.covering, 0), *state.renderer);
            continue;
        }
        if (!state.fading) state.fading = before ? before : std::make_shared<FadingCanvases>();
        state.fading->Draw(*canvas.buffers, list, *state.renderer);
    }
}

// From the topmost thing on that hides all below it there.
void Interface::DrawPart(const Area& part) {
    std::size_t lowest = state.canvases.size();
    // Goes down from the top until a canvas has a stamp that hides the whole part, but not below
    // state.lowest. If none has, first stays negative and drawing starts there with stamp 0.
    int first = -1;
    while (first < 0 && lowest > state.lowest) first = state.canvases[--lowest]->List().HidesAll(part);
    for (std::size_t i = lowest; i < state.canvases.size(); ++i) {
        const Canvas& canvas = *state.canvases[i];
        const DrawList& list = canvas.List();
        // Only the canvas where the search ended starts at the stamp found; those above it are
        // drawn from their first.
        if (list.opacity == 1) canvas.buffers->DrawWithin(part, list, *state.renderer, i == lowest ? std::max(first, 0) : 0);
        else if (state.fading) state.fading->Draw(*canvas.buffers, list, *state.renderer);
    }
}

void Interface::Reset() {
    state = {};
    Touches::Reset();
    FadesAway::Reset();
    Button::anyClicked.Clear();
    Fonts::Reset();
}

namespace {

// The last drawn comes first. Masks hide what lies outside them from fingers as well.
Graphic* TopmostBelow(const Object& object, const Canvas& canvas, Vec2 pixels) {
    if (!object.IsActive()) return nullptr;
    const Rectangle* rectangle = object.Get<Rectangle>();
    const Canvas* own = object.Get<Canvas>();
    // Such a canvas has its own place in the sorted list, and TopmostAt asks it there; found here,
    // it would count at the height of this one.
    if (own && own != &canvas && own->SortsApart() && own->IsEnabled()) return nullptr;
    const CanvasGroup* group = object.Get<CanvasGroup>();
    // The group speaks for its whole branch, so the children aren't asked either.
    if (group && group->IsEnabled() && !group->TakesTouches()) return nullptr;

    if (Placement::Of(object.transform.Matrix()).PixelsPerUnit() == 0) return nullptr;  // still to pop up, with all below it

    const Vec2 point = rectangle ? canvas.PointIn(*rectangle, pixels) : Vec2(0);
    const Mask* mask = object.Get<Mask>();
    // A mask shuts out just the children; the object's own graphics are still tested below.
    if (!mask || !mask->IsEnabled() || mask->Shows(point)) {
        const std::span<Object* const> children = object.Children();
        // Children lie above their parent and later ones above earlier ones, so the search goes
        // backwards and before the object itself.
        for (auto child = children.rbegin(); child != children.rend(); ++child) {
            if (Graphic* found = TopmostBelow(**child, canvas, pixels)) return found;
        }
    }
    if (!rectangle || !rectangle->Inside().Contains(point)) return nullptr;
    for (Component* component : object.Components()) {
        Graphic* graphic = component->IsEnabled() ? component->Type().Cast<Graphic>(component) : nullptr;
        if (graphic && graphic->TakesTouches()) return graphic;
    }
    return nullptr;
}

}

// Null if no graphic that takes touches lies there. The canvases must have been laid out, as the
// search goes by their rectangles.
Graphic* Interface::TopmostAt(Vec2 pixels) {
    const std::vector<Canvas*>& canvases = Canvases();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        if (Graphic* found = TopmostBelow((*canvas)->object, **canvas, pixels)) return found;
    }
    return nullptr;
}

}
