/*
 * Draws the scenes for each camera in two passes: Collect walks the object tree and fills one
 * shared draw list, then Execute uploads that list and draws its batches. Cameras with a target
 * texture come first, then those that fill the whole window, then those of the play area. Shaders
 * that read the backdrop interrupt the second pass to copy what is drawn so far, or show a held
 * copy. As the list, the uploaded buffers and the current canvas are shared, a step that changes
 * them must put them back before the next batch. Screenshots, read-backs, cost counts and shader
 * warm-up go through the same functions.
 */
#include "engine/render/renderer.h"

#include <bit>

#include "engine/assets/assets.h"
#include "engine/backend/pictures.h"
#include "engine/backend/window.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/render/camera.h"
#include "engine/render/draw_list.h"
#include "engine/render/font.h"
#include "engine/render/material.h"
#include "engine/render/raster_scale.h"
#include "engine/render/render_texture.h"
#include "engine/render/shader.h"
#include "engine/render/texture_backing.h"
#include "engine/scene/look.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/files.h"

namespace Engine {

namespace {

// Beside the game, where nothing else is.
constexpr Color kBars{0.08f, 0.2f, 0.17f, 1};

// Cleared and refilled for every camera, so spans taken from it hold only until the next
// CollectScenes or PrepareShaders step.
FrameDrawList s_List;
// Set only while CollectScenes runs, so components can ask for it in Enter and Draw; null at other
// times.
const Camera* s_DrawingCamera = nullptr;
std::vector<std::string> s_Screenshots;
std::array<GpuCanvas, 3> s_Backdrops; // each half as large as the one before

// What materials showed when they were held; empty until it is drawn.
std::map<const Material*, GpuCanvas> s_HeldBackdrops;

// The part of a canvas that a camera fills, in pixels; a null canvas is the window.
struct View {
    const GpuCanvas* canvas;
    Vector2Int min, size;
    Mat4 worldToView;
};

// Takes the state by value, so what a node changes reaches its children but not its siblings.
// Scopes are entered before anything of the node is drawn, and a node is drawn before its
// children, which therefore lie above it.
void Collect(const SceneObject& node, DrawState state, const Camera& camera) {
    const auto isOn = [](const Component* component) {
        return component->IsEnabled() && !component->IsGone();
    };
    const bool hasLook = node.HasLook();
    Look::Sum look;
    if (hasLook) {
        look = Look::Of(node);
        state.shift = state.shift * look.shift;
        state.opacity *= look.opacity;
        state.isHidden |= look.opacity <= 0;
    }
    for (Component* component : node.Components()) {
        IDrawScope* scope = component->AsDrawScope();
        // A disabled one decides itself: a canvas then hides what stands on it.
        if (!scope || component->IsGone()) continue;
        Guarded([&] { scope->Enter(s_List, state); }, [&] { return component->Describe(); });
    }
    // Ends the whole branch, while a layer that the camera doesn't see only leaves out the node
    // itself and still visits its children.
    if (state.isHidden) return;
    if (camera.Sees(node.Layer())) {
        for (Component* component : node.Components()) {
            IDrawable* drawable = component->AsDrawable();
            if (!drawable || !isOn(component)) continue;
            Guarded([&] { drawable->Draw(s_List, state); }, [&] { return component->Describe(); });
        }
    }
    // Comes after the node's own drawing, so it moves the children alone.
    if (hasLook) state.shift = state.shift * look.contentShift;
    for (const SceneObject* child : node.Children()) {
        if (child->IsActive() && !child->IsGone()) Collect(*child, state, camera);
    }
}

// Panels stand in the world of other cameras as well, far from what those show.
bool IsInView(const View& view, std::span<const GpuVertex> vertices) {
    // The box starts inside out, so no vertices count as out of view. It is compared with the
    // visible range of -1 to 1, and x and y are used without a division by w, which suits only
    // views without perspective.
    Vec2 min(INFINITY), max(-INFINITY);
    for (const GpuVertex& vertex : vertices) {
        const Vec2 place(view.worldToView * Vec4(vertex.position, 1));
        min = glm::min(min, place);
        max = glm::max(max, place);
    }
    return max.x > -1 && min.x < 1 && max.y > -1 && min.y < 1;
}

// In steps of a half, so that every pixel counts.
void CopyBackdrop(const View& view) {
    // A view of 1920 by 1080 is copied to 960 by 540, then 480 by 270, then 240 by 135; the last
    // is what shaders read. The lower limit of 1 keeps very small views from ending in a canvas
    // without a size.
    Vector2Int min = view.min, size = view.size;
    const GpuCanvas* from = view.canvas;
    for (GpuCanvas& half : s_Backdrops) {
        half.Create(glm::max(size / 2, Vector2Int(1)));
        Graphics::Begin(from, min, size);
        Graphics::CopyTo(half, min, size);
        from = &half;
        min = {0, 0};
        size = half.Size();
    }
    // The loop leaves another canvas as the current one; without this the next batch would be
    // drawn there.
    Graphics::Begin(view.canvas, view.min, view.size);
    Graphics::Bind(Shader::kBackdropSlot, s_Backdrops.back().Picture());
}

void BindTexture(int slot, const Texture& texture) {
    Graphics::Bind(slot, texture.Back().OnCard({texture.Width(), texture.Height()}));
}

void ApplyMasks(Shader::Program& program, const Clip* mask) {
    int count = 0;
    std::array<Mat4, Shader::kMasks> matrices;
    std::array<float, 4 * Shader::kMasks> areas;
    // Goes from the innermost clip outwards. Clips without a picture take no slot, and once kMasks
    // pictures are found those further out are left out.
    for (; mask && count < Shader::kMasks; mask = mask->outer) {
        if (!mask->picture) continue;
        const auto slot = static_cast<size_t>(count);
        matrices[slot] = mask->toShape;
        for (int i = 0; i < 4; ++i) areas[slot * 4 + static_cast<size_t>(i)] = mask->pictureArea[i];
        BindTexture(Shader::kMaskSlot + count++, *mask->picture);
    }
    // Set even when it is 0, since the program still has the count of the batch it drew before.
    GpuProgram::Set(program.Uniform("maskCount"), count);
    if (!count) return;
    GpuProgram::Set(program.Uniform("masks"), std::span(matrices).first(static_cast<size_t>(count)));
    GpuProgram::Set(program.Uniform("maskAreas"), std::span(areas).first(4 * static_cast<size_t>(count)), 4);
}

void ApplyValues(Shader::Program& program, const Material& material) {
    int slot = Shader::kFirstFreeSlot;
    for (const Material::Value& value : material.Values()) {
        // A negative place means that the program doesn't use the name. Such a value is passed
        // over before it can take up a texture slot.
        const int uniform = program.Uniform(value.name);
        if (uniform < 0) continue;
        // The number of components tells the kinds apart: 16 is a matrix, another number above 0
        // is a vector or a row of them, and 0 is a texture.
        if (value.components == 16) {
            Mat4 matrix;
            std::copy(value.numbers.begin(), value.numbers.end(), &matrix[0][0]);
            GpuProgram::Set(uniform, {&matrix, 1});
        } else if (value.components) {
            GpuProgram::Set(uniform, value.numbers, value.components);
        } else if (value.texture) {
            BindTexture(slot, *value.texture);
            GpuProgram::Set(uniform, slot++);
        }
    }
}

// Values belong to the shader, so the next material would find those that it doesn't set itself.
void ClearValues(Shader::Program& program, const Material& material) {
    // Only ever grows, so it serves the longest value seen so far without a new allocation for
    // each batch.
    static std::vector<float> zeros;
    for (const Material::Value& value : material.Values()) {
        const int uniform = program.Uniform(value.name);
        // Textures are left as they are; only numbers are set back to zero.
        if (uniform < 0 || value.components == 0) continue;
        zeros.resize(std::max(zeros.size(), value.numbers.size()));
        if (value.components == 16) {
            const Mat4 zero(0);
            GpuProgram::Set(uniform, {&zero, 1});
        } else {
            GpuProgram::Set(uniform, std::span(zeros).first(value.numbers.size()), value.components);
        }
    }
}

void ApplyPictureArea(Shader::Program& program, std::span<const GpuVertex> vertices) {
    const int uniform = program.Uniform("pictureArea");
    if (uniform < 0) return;
    // Needs at least one vertex. The area is the corner and size of the box around the uv of the
    // whole batch: from (0.25, 0.5) to (0.75, 1) it gives 0.25, 0.5, 0.5, 0.5.
    Vec2 min = vertices[0].uv, max = min;
    for (const GpuVertex& vertex : vertices) {
        min = glm::min(min, vertex.uv);
        max = glm::max(max, vertex.uv);
    }
    const Vec4 area(min, max - min);
    GpuProgram::Set(uniform, {&area.x, 4}, 4);
}

void DrawBatch(const FrameDrawList& list, const FrameDrawList::Batch& batch, Shader& shader,
               const View& view) {
    // The width in units is thus the reference width for every view, and the height follows from
    // the view's proportions.
    const float unitsPerPixel = Renderer::kReferenceSize.x / static_cast<float>(view.size.x);
    const Vec2 units = Vec2(view.size) * unitsPerPixel;
    Shader::Program& program = shader.Use(batch.textureCount, batch.mask);
    GpuProgram::Set(program.Uniform("worldToView"), {&view.worldToView, 1});
    GpuProgram::Set(program.Uniform("viewSize"), {&units.x, 2}, 2);
    // Slots that the program has beyond these get the first one, as drivers may tell an empty one apart.
    const int slots =
        batch.textureCount ? static_cast<int>(std::bit_ceil(static_cast<unsigned>(batch.textureCount))) : 0;
    // Three textures are rounded up to four slots, and the fourth gets the first texture again. A
    // batch without textures binds none.
    for (int i = 0; i < slots; ++i)
        BindTexture(i, *batch.textures[i < batch.textureCount ? static_cast<size_t>(i) : 0]);
    ApplyMasks(program, batch.mask);
    if (batch.valueCount) {
        const auto values = list.Values().subspan(batch.firstValue, batch.valueCount);
        GpuProgram::Set(program.Uniform("materialValues"), {&values[0].x, 4 * values.size()}, 4);
    }
    if (batch.material) {
        ApplyPictureArea(program, list.Vertices().subspan(batch.firstVertex, batch.vertexCount));
        ApplyValues(program, *batch.material);
    }
    Graphics::Draw(batch.firstIndex, batch.indexCount);
    // Must follow the draw call, which still needs the values.
    if (batch.material) ClearValues(program, *batch.material);
}

// A held picture of another size counts as not painted, so it is made anew when the view's size
// changes. Otherwise it stays as it was first painted.
bool IsPainted(const GpuCanvas& held, const View& view) { return held.Exists() && held.Size() == view.size; }

// What the material makes of all that lies below, in white: its colour may still change.
void PaintHeld(GpuCanvas& held, const Material& material, const View& view) {
    held.Create(view.size);
    // Must come before the held canvas is begun, as it reads from the view's canvas and ends by
    // making that one current.
    CopyBackdrop(view);
    const uint32_t white = Pack(Color::White());
    // With the identity matrix below, corners at -1 and 1 cover the canvas exactly.
    const std::array<Vertex, 4> all{
        {{{-1, -1, 0}, {}, white}, {{-1, 1, 0}, {}, white}, {{1, 1, 0}, {}, white}, {{1, -1, 0}, {}, white}}};
    FrameDrawList list;
    list.AddQuads({}, all, nullptr, &material);
    Graphics::Begin(&held, {0, 0}, view.size);
    for (const FrameDrawList::Batch& batch : list.Build()) {
        Graphics::Upload(list.Vertices(), list.Indices());
        DrawBatch(list, batch, material.GetShader()->Usable(), {&held, {0, 0}, view.size, Mat4(1)});
    }
    // The small list has replaced the uploaded vertices and indices. Execute goes on with batches
    // that point into s_List, so both the canvas and the buffers are put back.
    Graphics::Begin(view.canvas, view.min, view.size);
    Graphics::Upload(s_List.Vertices(), s_List.Indices());
}

Shader& HeldPicture() {
    static auto* picture = new Shader("vec4 Paint() { return Backdrop(viewport) * tint; }");
    return *picture;
}

// Makes what lies below ready for the shader, or for the one returned, which only shows what is held.
Shader& BindBackdrop(Shader& shader, const Material& material, const View& view) {
    const auto held = s_HeldBackdrops.find(&material);
    if (held == s_HeldBackdrops.end()) {
        // Copied again for every batch that needs it, because batches drawn in between have
        // changed what lies below.
        CopyBackdrop(view);
        return shader;
    }
    GpuCanvas& canvas = held->second;
    if (!IsPainted(canvas, view)) PaintHeld(canvas, material, view);
    Graphics::Bind(Shader::kBackdropSlot, canvas.Picture());
    return HeldPicture().Usable();
}

// Whether it shows a held picture through which nothing below is seen.
bool HidesAllBelow(const FrameDrawList::Batch& batch, const View& view) {
    const auto held = s_HeldBackdrops.find(batch.material);
    // A picture not yet painted still needs everything below it to be drawn once, and a mask may
    // let some of it through.
    if (held == s_HeldBackdrops.end() || !IsPainted(held->second, view) || batch.mask) return false;
    const auto corners = s_List.Vertices().subspan(batch.firstVertex, batch.vertexCount);
    const auto reaches = [&](size_t corner, Vec2 end) {
        const Vec2 at(view.worldToView * Vec4(corners[corner].position, 1));
        // The top byte of the colour is its alpha, which must be full. A product near or above 1
        // means that the corner lies on or beyond the view's: x = -1.2 against -1 gives 1.2.
        return corners[corner].color >> 24 == 255 && at.x * end.x > 0.9999f && at.y * end.y > 0.9999f;
    };
    // Expects the corners in the order that PaintHeld uses. A quad that begins elsewhere is merely
    // not recognised, which costs time but doesn't change the picture.
    return corners.size() == 4 && reaches(0, {-1, -1}) && reaches(1, {-1, 1}) && reaches(2, {1, 1}) &&
           reaches(3, {1, -1});
}

void Execute(const View& view) {
    auto batches = s_List.Build();
    if (batches.empty()) return;
    Graphics::Upload(s_List.Vertices(), s_List.Indices());
    const auto last = std::find_if(batches.rbegin(), batches.rend(),
                                   [&](const auto& batch) { return HidesAllBelow(batch, view); });
    // Keeps the topmost covering batch and those after it. If it is the seventh of ten, the
    // distance from the back is 3, and the last 4 remain.
    if (last != batches.rend()) batches = batches.last(static_cast<size_t>(last - batches.rbegin()) + 1);
    for (const FrameDrawList::Batch& batch : batches) {
        const Ref<Shader> own = batch.material ? batch.material->GetShader() : Ref<Shader>();
        Shader& shader = own               ? own->Usable()
                         : batch.hasPaints ? Shader::Joined().Usable()
                                           : Shader::Standard().Usable();
        // The upload above must still be in place here for every batch, which is why PaintHeld
        // restores it.
        if (!shader.ReadsBackdrop()) {
            DrawBatch(s_List, batch, shader, view);
        } else if (IsInView(view, s_List.Vertices().subspan(batch.firstVertex, batch.vertexCount))) {
            // What it holds would else be another camera's picture.
            DrawBatch(s_List, batch, BindBackdrop(shader, *batch.material, view), view);
        }
    }
}

// Into the list.
void CollectScenes(const Camera& camera, Vector2Int size) {
    s_DrawingCamera = &camera;
    // Maps the view's -1 to 1 onto pixels: with a width of 800, -1 becomes 0, 0 becomes 400 and 1
    // becomes 800.
    Mat4 toPixels(1);
    toPixels[0][0] = static_cast<float>(size.x) / 2;
    toPixels[1][1] = static_cast<float>(size.y) / 2;
    toPixels[3] = Vec4(Vec2(size) / 2.0f, 0, 1);
    s_List.Clear();
    s_List.SetPixelGrid(toPixels * camera.WorldToView());
    for (const Scene* scene : Scenes::All()) {
        for (const SceneObject* root : scene->Roots()) {
            if (root->IsActive() && !root->IsGone()) Collect(*root, {}, camera);
        }
    }
    s_DrawingCamera = nullptr;
}

// Neither begins nor clears the canvas; the caller has done both as it needs them.
void DrawCamera(const Camera& camera, const GpuCanvas* canvas, Vector2Int min, Vector2Int size) {
    CollectScenes(camera, size);
    Execute({canvas, min, size, camera.WorldToView()});
}

void DrawScreen() {
    // The scale comes first, so that what is rasterised in this frame already uses it.
    RasterScale::BeginFrame();
    Font::TidyUp();
    Sprite::BringReadyToCard();
    const auto cameras = Camera::All();
    // Done before the window is begun, as each DrawInto makes its own canvas current, and the
    // cameras after it may show these textures.
    for (Camera* camera : cameras)
        if (camera->Target()) Renderer::DrawInto(*camera);

    const Vector2Int window = Window::PixelSize();
    const Window::Area area = Window::PlayArea();
    Graphics::Begin(nullptr, {0, 0}, window);
    Graphics::Clear(kBars);
    for (const Camera* camera : cameras)
        if (camera->CoversWindow() && area.size != window) DrawCamera(*camera, nullptr, {0, 0}, window);

    Graphics::Begin(nullptr, area.min, area.size);
    bool isFirst = true;
    for (const Camera* camera : cameras) {
        if (camera->Target() || camera->CoversWindow()) continue;
        // Only the first camera clears; the later ones are laid over its picture.
        if (std::exchange(isFirst, false)) Graphics::Clear(camera->Background().WithAlpha(1));
        DrawCamera(*camera, nullptr, area.min, area.size);
    }
}

// The place is in pixels of the play area with y upwards, while the rows of the result begin at
// the top. What lies outside the area stays black and opaque.
Pixels ReadPart(Vector2Int min, Vector2Int size) {
    size = glm::max(size, Vector2Int(0));
    Pixels pixels{size, std::vector<uint8_t>(4 * static_cast<size_t>(size.x) * static_cast<size_t>(size.y))};
    for (size_t i = 3; i < pixels.rgba.size(); i += 4) pixels.rgba[i] = 255;

    const Window::Area area = Window::PlayArea();
    const Vector2Int from = glm::clamp(min, Vector2Int(0), area.size),
                     to = glm::clamp(min + size, Vector2Int(0), area.size);
    const Vector2Int inside = to - from;
    if (inside.x <= 0 || inside.y <= 0) return pixels;
    std::vector<uint8_t> seen(4 * static_cast<size_t>(inside.x) * static_cast<size_t>(inside.y));
    Graphics::Begin(nullptr, area.min, area.size);
    Graphics::Read(area.min + from, inside, seen.data());
    for (int y = 0; y < inside.y; ++y) {
        // With an area 100 high, min.y 90 and size.y 20, to.y is 100: the ten rows read go to rows
        // 10 to 19, and the ten above them stay black.
        const ptrdiff_t row = static_cast<ptrdiff_t>(min.y + size.y - to.y + y) * size.x + from.x - min.x;
        for (int x = 0; x < inside.x; ++x) {
            // Copies three of the four bytes, so the alpha set above stays 255.
            std::copy_n(&seen[4 * static_cast<size_t>(y * inside.x + x)], 3,
                        &pixels.rgba[4 * static_cast<size_t>(row + x)]);
        }
    }
    return pixels;
}

Pixels ReadWindow() {
    const Vector2Int size = Window::PixelSize();
    Pixels pixels{size, std::vector<uint8_t>(4 * static_cast<size_t>(size.x) * static_cast<size_t>(size.y))};
    Graphics::Begin(nullptr, {0, 0}, size);
    Graphics::Read({0, 0}, size, pixels.rgba.data());
    // The window's own alpha would else make parts of the picture see-through.
    for (size_t i = 3; i < pixels.rgba.size(); i += 4) pixels.rgba[i] = 255;
    return pixels;
}

void NeedWindow() {
    if (!Window::IsOpen()) Window::OpenOffscreen(Vector2Int(Renderer::kReferenceSize));
}

} // namespace

// Without a window the reference size stands in, which makes the raster scale 1.
Vec2 Renderer::ScreenSize() { return Window::IsOpen() ? Vec2(Window::PlayArea().size) : kReferenceSize; }
Vec2 Renderer::WindowSize() { return Window::IsOpen() ? Vec2(Window::PixelSize()) : kReferenceSize; }

// Only notes the name; the next DrawFrame writes the file, even when no window is seen.
void Renderer::SaveScreenshot(std::string file) { s_Screenshots.push_back(std::move(file)); }

const Camera* Renderer::DrawingCamera() { return s_DrawingCamera; }

void Renderer::DrawFrame() {
    const bool isSeen = Window::IsOpen() && !Window::IsOffscreen();
    if (!isSeen && s_Screenshots.empty()) return;
    // Emptied before the drawing, so a failure there doesn't bring the same files back in every
    // later frame.
    const std::vector<std::string> files = std::exchange(s_Screenshots, {});
    Guarded(
        [&] {
            NeedWindow();
            DrawScreen();
            if (!files.empty()) {
                // Read before Present, while the window still holds this frame. One PNG serves all
                // the names.
                const std::string png = Pictures::ToPng(ReadWindow());
                for (const std::string& file : files) Files::WriteWhole(file, png);
            }
            Window::Present();
        },
        [] { return "Drawing"; });
}

void Renderer::HoldBackdrop(const Material& material, bool isHeld) {
    // Adds an empty canvas, which the next drawing fills, or leaves one that is there. To hold a
    // fresh picture, let go first and hold again.
    if (isHeld) s_HeldBackdrops[&material];
    else s_HeldBackdrops.erase(&material);
}

void Renderer::Clear() { s_HeldBackdrops.clear(); }

// Fills and builds the list without drawing it. Leaves out cameras with a target or over the whole
// window, and doesn't count backdrop copies.
Renderer::Cost Renderer::CountCost() {
    Cost cost;
    for (const Camera* camera : Camera::All()) {
        if (camera->Target() || camera->CoversWindow()) continue;
        CollectScenes(*camera, Vector2Int(ScreenSize()));
        cost.drawCalls += s_List.Build().size();
        cost.vertices += s_List.Vertices().size();
        cost.triangles += s_List.Indices().size() / 3;
    }
    return cost;
}

// Does a few steps in each call and returns true while some remain. False means that all are done
// or that no window is seen, in which case nothing was prepared.
bool Renderer::PrepareShaders() {
    constexpr double kSeconds = 0.004;
    static std::vector<std::unique_ptr<Material>> materials;
    static size_t done = 0;
    if (!Window::IsOpen() || Window::IsOffscreen()) return false;
    // Never empty after the first call, as the held picture's material is always added, so the
    // shaders are loaded once.
    if (materials.empty()) {
        materials.push_back(std::make_unique<Material>(&HeldPicture()));
        for (const Ref<Shader>& shader : Assets::LoadAll<Shader>("Shader"))
            materials.push_back(std::make_unique<Material>(shader));
    }

    // Some drivers only begin with a program when it draws, so each draws a speck without a size; and they
    // tell apart whether a texture's sides are powers of two.
    struct Step {
        int textures, side;
    };
    constexpr std::array kStandard{Step{1, 4}, Step{1, 5}, Step{2, 4}, Step{4, 4}}; // more textures are rare
    std::array<Vertex, 4> speck{};
    for (Vertex& corner : speck) corner.color = Pack(Color::White());
    const Window::Area area = Window::PlayArea();
    const double end = Clock::RealTime() + kSeconds;
    for (; done < kStandard.size() + materials.size(); ++done) {
        // Checked between steps, so a single slow program can still take longer than the limit.
        if (Clock::RealTime() > end) return true;
        const bool isStandard = done < kStandard.size();
        // Steps 0 to 3 are the standard ones; step 4 takes the first material, the held picture's.
        const Step step = isStandard ? kStandard[done] : Step{1, 4};
        const std::vector<uint8_t> pixels(4 * static_cast<size_t>(step.side * step.side), 255);
        // Outlives Execute below, which still reads the textures through the list.
        std::vector<std::unique_ptr<Texture>> textures;
        s_List.Clear();
        for (int i = 0; i < step.textures; ++i) {
            textures.push_back(std::make_unique<Texture>(step.side, step.side, pixels));
            s_List.AddQuads({}, speck, textures.back().get(),
                            isStandard ? nullptr : materials[done - kStandard.size()].get());
        }
        Graphics::Begin(nullptr, area.min, area.size);
        // The specks lie at the centre of the view, so IsInView accepts them and backdrop shaders
        // are drawn as well.
        Execute({nullptr, area.min, area.size, Mat4(1)});
    }
    return false;
}

// Draws a whole new frame to read from but doesn't present it.
Pixels Renderer::ReadScreen(Vector2Int min, Vector2Int size) {
    NeedWindow();
    DrawScreen();
    return ReadPart(min, size);
}

// Refills the shared list, so it must not be called from a component's Draw or Enter.
void Renderer::DrawInto(Camera& camera) {
    const Ref<RenderTexture> target = camera.Target();
    if (!target) return;
    NeedWindow();
    const Vector2Int size(target->Width(), target->Height());
    GpuCanvas& canvas = target->Back().canvas;
    canvas.Create(size);
    Graphics::Begin(&canvas, {0, 0}, size);
    // Keeps the background's own alpha, unlike the screen, so a target can stay see-through.
    Graphics::Clear(camera.Background());
    DrawCamera(camera, &canvas, {0, 0}, size);
}

} // namespace Engine
