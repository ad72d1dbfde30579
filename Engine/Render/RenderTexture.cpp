/*
 * Lends render textures from a pool that owns them. Take reuses a free one of the same kind or
 * creates one, Release returns it for reuse, and Destroy frees it at once. Clearing, reading and
 * copying go through the current Graphics and do nothing without one.
 */
#include "Engine/Render/RenderTexture.h"

#include "Engine/Render/Graphics.h"

namespace Engine {
namespace {

// Maximum number of released textures that are kept for reuse.
constexpr std::ptrdiff_t MaxFree = 6;

std::vector<std::unique_ptr<RenderTexture>>& Pool() {
    static std::vector<std::unique_ptr<RenderTexture>> pool;
    return pool;
}

auto Find(const RenderTexture* texture) {
    return std::ranges::find(Pool(), texture, &std::unique_ptr<RenderTexture>::get);
}

}  // namespace

RenderTexture::RenderTexture(const Kind& kind) : Texture(kind.width, kind.height), kind(kind) {
    filter = kind.filter;
}

Handle<RenderTexture> RenderTexture::Take(const Kind& wanted, std::string name) {
    Kind kind = wanted;
    kind.width = std::clamp(kind.width, 1, MaxSide);
    kind.height = std::clamp(kind.height, 1, MaxSide);
    // Rounded before the comparison, so that similar requests can share textures: 10 becomes 16,
    // and 32 becomes 24.
    kind.depthBits = kind.depthBits <= 0 ? 0 : kind.depthBits <= 16 ? 16 : 24;
    const auto fits = [&](const auto& texture) { return !texture->taken && texture->kind == kind; };
    auto found = std::ranges::find_if(Pool(), fits);
    if (found == Pool().end()) {
        Pool().emplace_back(new RenderTexture(kind));
        found = std::prev(Pool().end());
    }
    RenderTexture& texture = **found;
    texture.taken = true;
    texture.SetName(std::move(name));
    // A reused texture still has the previous user's pixels.
    texture.Discard();
    return &texture;
}

void RenderTexture::Release(const Handle<RenderTexture>& texture) {
    const auto found = Find(texture.Get());
    // Null, or a texture that isn't in the pool, is ignored.
    if (found == Pool().end()) return;
    (*found)->taken = false;
    const auto isFree = [](const auto& entry) { return !entry->taken; };
    // Textures in use don't count. A seventh free one makes the pool drop the first free one in
    // its order, which may be the one just released.
    if (std::ranges::count_if(Pool(), isFree) > MaxFree) Pool().erase(std::ranges::find_if(Pool(), isFree));
}

void RenderTexture::Destroy(const Handle<RenderTexture>& texture) {
    if (const auto found = Find(texture.Get()); found != Pool().end()) Pool().erase(found);
}

void RenderTexture::Discard() {
    const Color nothing{0, 0, 0, 0};
    if (Graphics* graphics = Graphics::Current()) graphics->Clear(*this, &nothing);
}

void RenderTexture::Read(const Rect& part, Texture& into, int x, int y) const {
    Graphics* graphics = Graphics::Current();
    if (!graphics) return;
    const int left = std::max(static_cast<int>(part.x), 0), bottom = std::max(static_cast<int>(part.y), 0);
    // Limited by the request and by the room in both textures: 20 pixels from x = 90 of a source
    // 100 pixels wide leave 10.
    const int width = std::min({static_cast<int>(part.width), Width() - left, into.Width() - x});
    const int height = std::min({static_cast<int>(part.height), Height() - bottom, into.Height() - y});
    if (width <= 0 || height <= 0 || x < 0 || y < 0) return;
    const Bitmap pixels = graphics->Read(*this, left, bottom, width, height);
    Bitmap& target = into.ChangePixels();
    for (int row = 0; row < height; ++row) {
        // Four bytes per pixel. Rows are copied one by one, as the target may be wider than the
        // part.
        std::memcpy(target.At(x, y + row), pixels.At(0, row), 4u * static_cast<unsigned>(width));
    }
}

void Blit(Texture& from, RenderTexture& to, Material* material, int pass) {
    if (Graphics* graphics = Graphics::Current()) graphics->Blit(from, to, material, pass);
}

}  // namespace Engine
