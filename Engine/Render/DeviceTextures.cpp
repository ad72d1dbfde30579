/*
 * Keeps a device copy of each texture in use, made on first need and looked up by instance id.
 * Bind(), DrawInto() and ReadFrom() all go through Find(), which creates the copy or uploads what
 * has changed since. Multisampled render targets are drawn into a separate framebuffer; DrawInto()
 * marks its samples as new, and MergeSamples() resolves them into the texture just before
 * something reads it. Many functions here act on whatever texture or framebuffer is bound, so the
 * order of the calls matters.
 */
#include "Engine/Render/DeviceTextures.h"

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

// Applies to the texture bound to the active unit. Bind() calls it each time, so a changed filter
// takes effect at the next use. Textures that aren't smooth ignore their mipmaps.
void SetFilter(const Texture& texture, bool hasMipmaps) {
    const bool smooth = texture.filter == Texture::Filter::Smooth;
    const GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    smooth && hasMipmaps ? GL_LINEAR_MIPMAP_NEAREST : filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

}  // namespace

DeviceTextures::~DeviceTextures() {
    for (const auto& [id, entry] : entries) Free(entry);
}

// Ordinary textures have zeros for the framebuffers and renderbuffers, which the delete calls
// skip. The entry keeps its stale names, so it must be dropped afterwards.
void DeviceTextures::Free(const Entry& entry) {
    glDeleteTextures(1, &entry.texture);
    const GLuint buffers[] = {entry.buffer, entry.samplesBuffer},
                 stores[] = {entry.depth, entry.samplesColor};
    glDeleteFramebuffers(2, buffers);
    glDeleteRenderbuffers(2, stores);
}

void DeviceTextures::Forget(const Texture& texture) {
    const auto found = entries.find(texture.InstanceId());
    if (found == entries.end()) return;
    Free(found->second);
    entries.erase(found);
}

// May leave the texture bound to the active unit, and a new render target's framebuffer bound, so
// callers bind what they need afterwards. References to entries stay valid when others are added.
DeviceTextures::Entry& DeviceTextures::Find(const Texture& texture) {
    const auto [found, isNew] = entries.try_emplace(texture.InstanceId());
    Entry& entry = found->second;
    if (isNew) {
        glGenTextures(1, &entry.texture);
        glBindTexture(GL_TEXTURE_2D, entry.texture);
        const bool onlyOpacity = texture.Opacities() != nullptr;
        const auto* target = dynamic_cast<const RenderTexture*>(&texture);
        const GLsizei levels = onlyOpacity || target ? 1 : texture.LevelCount();
        entry.hasMipmaps = levels > 1;
        // This storage is immutable: size and number of levels are fixed until Forget() drops the
        // entry.
        glTexStorage2D(GL_TEXTURE_2D, levels, onlyOpacity ? GL_R8 : GL_RGBA8, texture.Width(),
                       texture.Height());
        if (onlyOpacity) {
            // All four channels read the single stored one: an opacity of 255 gives opaque white,
            // 0 gives transparent black, and values between them premultiplied white.
            for (const GLenum channel :
                 {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
                glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
            }
        }
        if (target) {
            // Nothing is uploaded for a render target; its content comes from drawing.
            MakeTarget(*target, entry);
        } else {
            Upload(texture, 0, texture.Height());
        }
    } else if (texture.changedFrom < texture.changedTo) {
        glBindTexture(GL_TEXTURE_2D, entry.texture);
        Upload(texture, texture.changedFrom, texture.changedTo);
    }
    return entry;
}

// Expects the texture to be bound. The rows from "from" up to but excluding "to" matter only for
// opacity textures; others are uploaded whole, with all levels.
void DeviceTextures::Upload(const Texture& texture, int from, int to) {
    // Marks the changes as done, or Find() would upload them again at each use.
    texture.changedFrom = texture.changedTo = 0;
    // Rows are tightly packed. With the default alignment of 4, a row of 5 opacities would be read
    // as 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (const std::uint8_t* opacities = texture.Opacities()) {
        // Rows 10 to 14 of a texture 512 wide start at byte 5120 and are 4 rows high.
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, texture.Width(), to - from, GL_RED, GL_UNSIGNED_BYTE,
                        opacities + static_cast<std::ptrdiff_t>(from) * texture.Width());
        return;
    }
    // Upload our own mipmaps: the device would generate them while a frame waits.
    GLint level = 0;
    for (const Bitmap& picture : texture.DeviceLevels()) {
        glTexSubImage2D(GL_TEXTURE_2D, level++, 0, 0, picture.width, picture.height, GL_RGBA,
                        GL_UNSIGNED_BYTE, picture.pixels.data());
    }
}

void DeviceTextures::MakeTarget(const RenderTexture& target, Entry& entry) {
    const RenderTexture::Kind& kind = target.GetKind();
    // A single sample counts as none: 0 makes the calls below create ordinary storage.
    const int samples = kind.samples > 1 ? kind.samples : 0;
    glGenFramebuffers(1, &entry.buffer);
    glBindFramebuffer(GL_FRAMEBUFFER, entry.buffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, entry.texture, 0);
    if (samples > 0) {
        glGenFramebuffers(1, &entry.samplesBuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, entry.samplesBuffer);
        glGenRenderbuffers(1, &entry.samplesColor);
        glBindRenderbuffer(GL_RENDERBUFFER, entry.samplesColor);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, kind.width, kind.height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, entry.samplesColor);
    }
    // The depth buffer goes to the framebuffer bound last, which is the multisampled one if there
    // is one. That is where drawing happens, and its attachments need equal sample counts.
    if (kind.depthBits > 0) {
        const GLenum format = kind.depthBits > 16 ? GL_DEPTH_COMPONENT24 : GL_DEPTH_COMPONENT16;
        glGenRenderbuffers(1, &entry.depth);
        glBindRenderbuffer(GL_RENDERBUFFER, entry.depth);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, kind.width, kind.height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, entry.depth);
    }
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        WriteLog(LogLevel::Error, "The graphics device can't draw into '" + target.Name() + "'");
    }
}

void DeviceTextures::MergeSamples(const Texture& texture, Entry& entry) {
    // Clearing the mark makes this run once after each DrawInto(). It is never set for targets
    // without multisampling.
    if (!std::exchange(entry.hasNewSamples, false)) return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, entry.samplesBuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, entry.buffer);
    // The scissor rectangle would clip the copy. Neither it nor the framebuffer bindings are
    // restored afterwards.
    glDisable(GL_SCISSOR_TEST);
    const int w = texture.Width(), h = texture.Height();
    // Resolving samples requires equal rectangles on both sides. Depth isn't copied, so it can't
    // be read from the result.
    glBlitFramebuffer(0, 0, w, h, 0, 0, w, h, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void DeviceTextures::Bind(const Texture* texture, int unit) {
    // Comes first, as Find() and SetFilter() work on the active unit.
    glActiveTexture(static_cast<GLenum>(GL_TEXTURE0 + unit));
    if (!texture) return glBindTexture(GL_TEXTURE_2D, 0);
    Entry& entry = Find(*texture);
    MergeSamples(*texture, entry);
    // Needed even after Find(), which doesn't bind a texture that is already uploaded and
    // unchanged.
    glBindTexture(GL_TEXTURE_2D, entry.texture);
    SetFilter(*texture, entry.hasMipmaps);
}

void DeviceTextures::DrawInto(const RenderTexture& target) {
    Entry& entry = Find(target);
    // Set before anything is drawn; the samples are merged when the target is next bound as a
    // texture or read.
    entry.hasNewSamples = entry.samplesBuffer != 0;
    glBindFramebuffer(GL_FRAMEBUFFER, entry.hasNewSamples ? entry.samplesBuffer : entry.buffer);
    glViewport(0, 0, target.Width(), target.Height());
}

void DeviceTextures::ReadFrom(const RenderTexture& source) {
    Entry& entry = Find(source);
    MergeSamples(source, entry);
    // Merging leaves the multisampled framebuffer as the source, and pixels can't be read from
    // that directly.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, entry.buffer);
}

}  // namespace Engine
