/*
 * Turns sprites, textures and plain surfaces into quads. The setters store a value and mark the
 * graphic as changed; Build later chooses between a plain surface, nine slices, a round filling
 * and a single quad. IsInAtlas decides whether a sprite is drawn from the shared atlas or from its
 * own texture, and MainTexture and SpriteUV both follow it, since coordinates for one mean nothing
 * in the other.
 */
#include "engine/ui/image.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include "engine/view/atlas.h"

namespace engine {

DESCRIBED(Image)
DESCRIBED(RawImage)

namespace {

constexpr uint64_t kSprites = 1;  // the owner of sprites in the atlas; letters are owned by their face
constexpr uint64_t kRoundCorners = 2;
constexpr float kUnitsPerSpriteUnit = 100;

/// The part of a rectangle between two shares (0..1) of each side.
Rect Part(const Rect& rect, glm::vec2 from, glm::vec2 to) {
    return {rect.min + rect.size * from, rect.size * (to - from)};
}

glm::vec4 Part(const glm::vec4& uv, glm::vec2 from, glm::vec2 to) {
    glm::vec2 min(uv.x, uv.y);
    glm::vec2 size = glm::vec2(uv.z, uv.w) - min;
    return {min + size * from, min + size * to};
}

/// A quarter of a disc whose centre is the lower left corner; (right, top) of the result is where it ends.
glm::vec4 QuarterDisc(float pixels) {
    // The key counts the radius in 64ths of a pixel, so radii that differ by less can share one
    // picture: 10.5 pixels give 672.
    Atlas::Place place = Atlas::Shared().Find({kRoundCorners, static_cast<uint64_t>(pixels * 64)}, [pixels] {
        int side = static_cast<int>(std::ceil(pixels));
        Picture picture({side, side});
        for (int y = 0; y < side; ++y) {
            for (int x = 0; x < side; ++x) {
                // Coverage falls from full to none across one pixel at the rim. For a radius of 4,
                // the pixel (3, 0) has its centre 3.54 away, which leaves 0.96 and an alpha of
                // 246.
                float inside = pixels + 0.5f - std::hypot(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
                auto coverage = static_cast<uint8_t>(std::clamp(inside, 0.f, 1.f) * 255 + 0.5f);
                picture.At(x, y) = {255, 255, 255, coverage};
            }
        }
        return Atlas::Entry{std::move(picture)};
    });
    // The side was rounded up, so a radius of 2.5 fills only 2.5 / 3 of its picture.
    float share = pixels / static_cast<float>(place.size.x);
    return Part(place.uv, {0, 0}, {share, share});
}

glm::vec4 PointUV(glm::vec2 point) {
    return {point, point};
}

/// The mean colour of the pixels from one corner up to the other. Transparent pixels don't darken it.
Color32 Mean(const Picture& picture, glm::ivec2 from, glm::ivec2 to) {
    glm::ivec4 sum(0);
    for (int y = from.y; y < to.y; ++y) {
        for (int x = from.x; x < to.x; ++x) {
            Color32 pixel = picture.At(x, y);
            // Weights each colour with its alpha and sums the alphas in the fourth part. An opaque
            // red pixel beside a clear one gives red 65025 / 255 = 255 with alpha 255 / 2 = 127.
            // If all are clear, the divisor 1 avoids a division by zero.
            sum += glm::ivec4(pixel.r, pixel.g, pixel.b, 1) * static_cast<int>(pixel.a);
        }
    }
    glm::vec<3, uint8_t> color(glm::ivec3(sum) / std::max(sum.a, 1));
    return {color.r, color.g, color.b, static_cast<uint8_t>(sum.a / ((to.x - from.x) * (to.y - from.y)))};
}

/// Where a sprite lies in the atlas. The atlas has no smaller copies of itself, so a sprite that is drawn small is put
/// in that many times smaller.
glm::vec4 AtlasUV(const Sprite& sprite, int shrink) {
    glm::ivec2 corner = sprite.corner;
    glm::ivec2 size = sprite.size;
    glm::ivec2 shrunk = glm::max(size / shrink, 1);
    glm::vec<4, uint64_t> part(corner, size);
    // Packs the texture, the sprite's place and the shrinking into two numbers. The corner has 16
    // bits for each coordinate and the size 10 bits for each side, so a side of 1024 or more would
    // spill into the next field and could match another sprite's key.
    Atlas::Key key{kSprites | sprite.texture->Id() << 8,
                   part.x | part.y << 16 | part.z << 32 | part.w << 42 | static_cast<uint64_t>(shrink) << 52};
    auto make = [&] {
        Picture whole = sprite.texture->Read();
        Picture picture(shrunk);
        for (glm::ivec2 at(0); at.y < shrunk.y; ++at.y) {
            for (at.x = 0; at.x < shrunk.x; ++at.x) {
                // Multiplying before the whole-number division makes the blocks meet without gaps
                // or overlaps: 10 pixels shrunk to 3 are cut at 0, 3, 6 and 10.
                picture.At(at.x, at.y) = Mean(whole, corner + at * size / shrunk, corner + (at + 1) * size / shrunk);
            }
        }
        return Atlas::Entry{std::move(picture)};
    };
    return Atlas::Shared().Find(key, make).uv;
}

/// How many times smaller than its picture a sprite is drawn, up to 8.
int TimesSmaller(const Sprite& sprite, glm::vec2 drawnPixels) {
    // Takes the side that shrinks less, so that neither side loses detail it needs. The added 0.25
    // makes the step come early: 64 pixels drawn on 36 give 1.78 + 0.25, cut to 2, while 64 on 40
    // stay at 1.
    glm::vec2 times = sprite.size / glm::max(glm::abs(drawnPixels), 1.f);
    return static_cast<int>(std::clamp(std::min(times.x, times.y) + 0.25f, 1.f, 8.f));
}

}  // namespace

void Image::SetSprite(std::shared_ptr<Sprite> newSprite) {
    if (newSprite != sprite) {
        sprite = std::move(newSprite);
        MarkChanged();
        // Measure depends on the sprite, so the layout has to be worked out again too.
        Layout::MarkChanged(Owner());
    }
}
void Image::SetType(ImageType newType) {
    type = newType;
    MarkChanged();
}
void Image::SetCornerRadius(float radius) {
    cornerRadius = radius;
    MarkChanged();
}
void Image::SetFillAmount(float amount) {
    amount = std::clamp(amount, 0.f, 1.f);
    if (amount != fillAmount) {
        fillAmount = amount;
        MarkChanged();
    }
}

glm::vec2 Image::SpriteSize() const {
    // Converts pixels to canvas units: 50 pixels at 50 pixels per unit become 100 units.
    return sprite ? sprite->size * (kUnitsPerSpriteUnit / sprite->pixelsPerUnit) : glm::vec2(0);
}

LayoutSize Image::Measure(Axis axis) const {
    return {-1, sprite && type == ImageType::Simple ? SpriteSize()[static_cast<int>(axis)] : -1, -1};
}

bool Image::IsInAtlas() const {
    // The shader of a material that was set expects the sprite's place in the sprite's texture, not in the atlas.
    return !sprite || (!GetMaterial() && std::max(sprite->size.x, sprite->size.y) <= Atlas::kLargestSide);
}

std::shared_ptr<Texture> Image::MainTexture() const {
    // IsInAtlas is true without a sprite, so there is one whenever it's read here.
    return IsInAtlas() ? nullptr : sprite->texture;
}

glm::vec4 Image::SpriteUV() const {
    if (!sprite) {
        return PointUV(Atlas::Shared().White());
    }
    if (!sprite->IsInItsTexture()) {
        // Copying such a sprite into the atlas would read pixels outside its picture.
        throw std::runtime_error("The sprite '" + sprite->name + "' reaches beyond its picture");
    }
    if (!IsInAtlas()) {
        return sprite->OuterUV();
    }
    return AtlasUV(*sprite, 1);
}

Rect Image::DrawnRect() const {
    Rect rect = GetRectTransform().GetRect();
    glm::vec2 size = SpriteSize();
    // Without a positive size there is no ratio to keep, and the divisions below would fail.
    if (!preservesAspect || size.x <= 0 || size.y <= 0 || rect.size.y <= 0) {
        return rect;
    }
    float ratio = size.x / size.y;
    glm::vec2 kept = ratio > rect.size.x / rect.size.y ? glm::vec2(rect.size.x, rect.size.x / ratio)
                                                       : glm::vec2(rect.size.y * ratio, rect.size.y);
    // The pivot shares out the spare room: a 200 by 100 sprite in a 100 by 100 rectangle is drawn
    // 100 by 50, and with a pivot of 0.5 it has 25 units free below and above.
    return {rect.min + (rect.size - kept) * GetRectTransform().Pivot(), kept};
}

void Image::Build(QuadList& quads) {
    Rect rect = DrawnRect();
    Color32 drawnColor = GetColor().ToBytes();
    glm::vec2 from(0);
    glm::vec2 to(1);
    if (type == ImageType::Filled) {
        if (fillAmount < 0.001f) {
            return;
        }
        // A full round filling goes on to the code below, which draws the whole picture.
        if (fillMethod == FillMethod::Radial && fillAmount < 1) {
            AddRound(quads, rect, SpriteUV(), drawnColor);
            return;
        }
        // Moves one end of the shown part. A horizontal filling of 0.25 runs from 0 to 0.25, or
        // with origin 1 from 0.75 to 1. The same shares later cut the texture, so the picture is
        // cropped and not squeezed.
        int axis = fillMethod == FillMethod::Vertical ? 1 : 0;
        (fillOrigin == 1 ? from : to)[axis] = fillOrigin == 1 ? 1 - fillAmount : fillAmount;
    }
    if (!sprite) {
        AddSurface(quads, Part(rect, from, to), drawnColor);
    } else if (type == ImageType::Sliced && sprite->border != glm::vec4(0)) {
        AddSliced(quads, rect, drawnColor);
    } else {
        // A sprite that reaches beyond its picture goes to SpriteUV as well, which throws the
        // error for it.
        bool canShrink = IsInAtlas() && sprite->IsInItsTexture();
        glm::vec4 uv =
            canShrink ? AtlasUV(*sprite, TimesSmaller(*sprite, rect.size * quads.pixelsPerUnit)) : SpriteUV();
        quads.Add(Part(rect, from, to), Part(uv, from, to), drawnColor);
    }
}

void Image::AddSurface(QuadList& quads, const Rect& rect, Color32 drawnColor) const {
    glm::vec4 white = PointUV(Atlas::Shared().White());
    float radius = std::min({cornerRadius, rect.size.x / 2, rect.size.y / 2});
    // A radius below half a pixel on the screen can't be seen, so one quad is enough.
    if (radius * quads.pixelsPerUnit < 0.5f) {
        quads.Add(rect, white, drawnColor);
        return;
    }
    glm::vec2 max = rect.Max();
    float inner = rect.size.y - 2 * radius;
    // A middle column, two side strips and four quarter discs meet without overlapping; otherwise
    // a translucent colour would be denser where they cross.
    quads.Add({{rect.min.x + radius, rect.min.y}, {rect.size.x - 2 * radius, rect.size.y}}, white, drawnColor);
    quads.Add({{rect.min.x, rect.min.y + radius}, {radius, inner}}, white, drawnColor);
    quads.Add({{max.x - radius, rect.min.y + radius}, {radius, inner}}, white, drawnColor);

    // The disc is made at its size on the screen to be sharp. One that is too large for the atlas
    // is made smaller and stretched.
    glm::vec4 disc = QuarterDisc(std::min(radius * quads.pixelsPerUnit, static_cast<float>(Atlas::kLargestSide)));
    glm::vec2 side(radius);
    quads.Add({max - side, side}, disc, drawnColor);
    // The one disc serves all four corners: swapping left with right, or bottom with top, in its
    // coordinates mirrors it.
    quads.Add({{rect.min.x, max.y - radius}, side}, {disc.z, disc.y, disc.x, disc.w}, drawnColor);
    quads.Add({{max.x - radius, rect.min.y}, side}, {disc.x, disc.w, disc.z, disc.y}, drawnColor);
    quads.Add({rect.min, side}, {disc.z, disc.w, disc.x, disc.y}, drawnColor);
}

void Image::AddSliced(QuadList& quads, const Rect& rect, Color32 drawnColor) const {
    glm::vec4 uv = SpriteUV();
    glm::vec4 border = sprite->border * (kUnitsPerSpriteUnit / sprite->pixelsPerUnit);
    // A rectangle that is smaller than its borders squeezes them.
    glm::vec2 squeeze = glm::min(
        glm::vec2(1), rect.size / glm::max(glm::vec2(border.x + border.z, border.y + border.w), glm::vec2(0.001f)));
    // Cuts as shares of the rectangle: borders of 20 and 30 in a width of 100 cut at 0.2 and 0.7.
    // In a width of 25 they are squeezed by half and both cuts fall at 0.4, so the middle column
    // vanishes.
    glm::vec2 low = glm::vec2(border.x, border.y) * squeeze / rect.size;
    glm::vec2 high = glm::vec2(1) - glm::vec2(border.z, border.w) * squeeze / rect.size;
    glm::vec2 lowUV = glm::vec2(sprite->border.x, sprite->border.y) / sprite->size;
    glm::vec2 highUV = glm::vec2(1) - glm::vec2(sprite->border.z, sprite->border.w) / sprite->size;
    const glm::vec2 cuts[] = {{0, 0}, low, high, {1, 1}};
    // The stretched parts keep half a pixel away from the border, or its colours would be drawn out into them.
    glm::vec2 half = glm::min(glm::vec2(0.5f) / sprite->size, (highUV - lowUV) / 2.f);
    const glm::vec2 uvFrom[] = {{0, 0}, lowUV + half, highUV};
    const glm::vec2 uvTo[] = {lowUV, highUV - half, {1, 1}};
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 3; ++x) {
            Rect part = Part(rect, {cuts[x].x, cuts[y].y}, {cuts[x + 1].x, cuts[y + 1].y});
            if (part.size.x > 0 && part.size.y > 0) {
                quads.Add(part, Part(uv, {uvFrom[x].x, uvFrom[y].y}, {uvTo[x].x, uvTo[y].y}), drawnColor);
            }
        }
    }
}

void Image::AddRound(QuadList& quads, const Rect& rect, const glm::vec4& uv, Color32 drawnColor) const {
    constexpr float kTurn = 6.2831853f;
    // Turns are counted from below, counter-clockwise. The rectangle's corners are an eighth of a turn away from the
    // middles of its sides.
    float start = static_cast<float>(fillOrigin) / 4;
    // A clockwise filling counts down from the start, so the two ends are sorted before the loop
    // walks upwards.
    float end = start + (fillsClockwise ? -fillAmount : fillAmount);
    auto vertex = [&](float turn) {
        glm::vec2 direction(std::sin(turn * kTurn), -std::cos(turn * kTurn));
        // Stretches the direction until its longer part reaches the edge of the square. An eighth
        // of a turn leads to (1, 0), the lower right corner.
        glm::vec2 share = glm::vec2(0.5f) + direction * (0.5f / std::max(std::abs(direction.x), std::abs(direction.y)));
        glm::vec4 place = Part(uv, share, share);
        return QuadVertex{{rect.min + rect.size * share, 0}, {place.x, place.y}, drawnColor};
    };
    glm::vec4 middleUV = Part(uv, glm::vec2(0.5f), glm::vec2(0.5f));
    QuadVertex middle{{rect.Center(), 0}, {middleUV.x, middleUV.y}, drawnColor};
    float low = std::min(start, end);
    float high = std::max(start, end);
    for (float at = low; at < high;) {
        // The next corner after this turn: 0 gives 0.125, and 0.125 gives 0.375. The extra 0.0001
        // keeps rounding from yielding the same corner again, which would never end the loop.
        float corner = std::floor((at + 0.125f) * 4 + 1.0001f) / 4 - 0.125f;
        float next = std::min(corner, high);
        // A triangle written as a quad, with its last corner repeated.
        quads.Add({middle, vertex(next), vertex(at), vertex(at)});
        at = next;
    }
}

void RawImage::SetTexture(std::shared_ptr<Texture> newTexture) {
    if (newTexture != texture) {
        texture = std::move(newTexture);
        MarkChanged();
    }
}

void RawImage::SetWindow(const Rect& newWindow) {
    window = newWindow;
    MarkChanged();
}

void RawImage::Build(QuadList& quads) {
    // Without a texture MainTexture gives null, which means the atlas, so the coordinates must
    // point at its white spot.
    glm::vec4 uv = texture ? glm::vec4(window.min, window.Max()) : PointUV(Atlas::Shared().White());
    quads.Add(GetRectTransform().GetRect(), uv, GetColor().ToBytes());
}

}  // namespace engine
