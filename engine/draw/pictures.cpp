/*
 * Finds pictures by name, paints them from an image file or a recipe at the resolution they are
 * drawn at, and lets go of pixels that are out of sight. Drawing calls place, which picks a level
 * of resolution; missing pixels are ordered from other threads and older ones serve until the new
 * ones are taken to the device. Without paintsAside they are painted on the spot. Allowances limit
 * this work in each frame. The rest functions choose by drawnAt and isCovered whose pixels go;
 * such a picture stays known and is painted again when next drawn.
 */
#include "engine/draw/pictures.h"
#include "engine/base/aside.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/draw/allowance.h"
#include "engine/draw/drawable.h"
#include "engine/draw/image_file.h"
#include "engine/draw/recipe.h"
#include "engine/draw/screen.h"

namespace {

constexpr std::size_t SharpenedInAFrame = 250'000;  // takes a few milliseconds
// A device draws everything that is waiting before it takes new pixels. On a slow one that alone uses up the frame's
// time, and a limit by time would let through one picture per frame.
constexpr std::size_t FetchedInAnyFrame = 500'000;
// Pictures unseen for no longer than JustSeen are passed over by everything that frees pixels of
// pictures in use.
constexpr double JustSeen = 1, LongUnseen = 30;  // seconds
// When placePreparedPictures last ran; restPictures uses it to notice a gap in drawing.
double lastDrawing = 0;

Pixels halved(const Pixels& from) {
    // Rounded up, so an odd last row or column is kept: 5 pixels become 3, and the last one is
    // averaged with itself.
    Pixels to((from.width + 1) / 2, (from.height + 1) / 2);
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x) {
            const std::uint32_t* rows[] = {from.row(2 * y), from.row(std::min(2 * y + 1, from.height - 1))};
            int right = std::min(2 * x + 1, from.width - 1);
            std::uint32_t pixel = 0;
            for (int shift = 0; shift < 32; shift += 8) {
                // Starting at 2 rounds the mean of four to the nearest: 10, 10, 11 and 12 add up
                // to 45 and give 11. Four times 255 still gives 255, so no channel spills into the
                // next.
                std::uint32_t sum = 2;
                for (auto* row : rows) sum += (row[2 * x] >> shift & 0xFF) + (row[right] >> shift & 0xFF);
                pixel |= sum / 4 << shift;
            }
            to.row(y)[x] = pixel;
        }
    return to;
}

void removeColors(Pixels& pixels) {
    for (std::uint32_t& p : pixels.data) {
        // The weights add up to 256, so the grey stays within a byte. The multiplication copies it
        // to the three lower bytes, and the highest byte is kept.
        std::uint32_t grey = ((p & 0xFF) * 29 + (p >> 8 & 0xFF) * 150 + (p >> 16 & 0xFF) * 77) >> 8;
        p = (p & 0xFF000000) | grey * 0x10101;
    }
}

using Painting = std::function<Pixels()>;  // owns everything it needs, as it may outlive its picture

// The painting shares ownership of the pixels, so it can still write to them after its order has
// been dropped.
struct OrderedPixels {
    std::shared_ptr<Pixels> pixels;
    ErrandRef painting;
};

class Picture : public Drawable {
public:
    // A picture drawn much smaller or larger than usual gets separate pixels for that, in steps of half or double the
    // resolution.
    const PixelPlace* place(DrawDevice& device, float density) const override {
        // Set before any pixels are placed, so that restOldSmallPictures counts this picture as
        // seen. Were it put to rest during this call, the reference into places would dangle.
        drawnAt = getGlobalTime();
        isCovered = false;
        forgetStalePixels();
        if (density > low && density <= high) return shown;
        const float base = sharpness();
        const int level = levelFor(density);
        PlaceRef& found = places[level];
        // The old pixels stay in use when this gives null, and low and high stay as they were, so
        // the next drawing tries again.
        if (!found) found = paintsAside ? fetch(device, level) : paintNow(device, level);
        if (!found) return shown;
        // The range of densities that levelFor maps to this level, so that most drawings can skip
        // the search. With a base of 2, level 0 serves densities from about 1.19 to 2.38. The
        // lowest and the largest level also serve everything beyond them.
        low = level == -4 ? 0 : base * std::exp2(level - 0.75f);
        high = level == largestLevel() ? 1e9f : base * std::exp2(level + 0.25f);
        return shown = found.get();
    }
    void prepare(float density) const override {
        if (!paintsAside) return;
        drawnAt = getGlobalTime();
        forgetStalePixels();
        if (!shown) order(levelFor(density));
    }
    // False while its pixels aren't ready.
    bool takePrepared(DrawDevice& device) const {
        forgetStalePixels();
        const int level = levelFor(pixelScale());
        // Nothing is on order when place has already fetched the pixels or the order was dropped,
        // so there is nothing left to wait for.
        if (!ordered.contains(level)) return true;
        if (timeForPixels.left() <= 0 || !ordered[level].painting->isDone()) return false;
        timeForPixels.spend([&] { places[level] = take(device, level); });
        if (!shown) shown = places[level].get();  // used at any size until better pixels are ready
        return true;
    }
    std::size_t bytes() const {
        std::size_t sum = 0;
        // A level whose pixels aren't ready has a null entry here.
        for (auto& [level, place] : places)
            if (place) sum += std::size_t(place->rect.width) * place->rect.height * 4;
        return sum;
    }
    double unseenFor() const { return getGlobalTime() - drawnAt; }
    // Covered pictures count as in sight for 30 seconds instead of 1, as they may be uncovered
    // again.
    bool isOutOfSight() const { return unseenFor() > (isCovered ? LongUnseen : JustSeen); }
    bool sharesAPage() const {
        // Pixels narrower than their page are taken to share it with others.
        return std::ranges::any_of(
            places, [](auto& at) { return at.second && at.second->rect.width < at.second->page->width; });
    }
    void dropOrders() const { ordered.clear(); }  // including finished pixels that nobody fetched
    // shown points into places, so both must be cleared together. With low and high at 0 no
    // density fits, and the next place looks for pixels anew.
    void rest() const {
        places.clear();
        ordered.clear();
        shown = nullptr;
        low = high = 0;
    }
    virtual Painting painting(int level) const = 0;
    virtual float sharpness() const = 0;  // pixels per unit at level 0
    virtual int largestLevel() const = 0;

    std::unique_ptr<Picture> grey;  // made when first asked for
    mutable double drawnAt = 0;
    mutable bool isCovered = false;

private:
    int levelFor(float density) const {
        // The pixels may be stretched by up to a quarter of a doubling, about 19 percent, before
        // the next level is used. With a sharpness of 2, a density of 2.3 stays at level 0 and one
        // of 3 goes to level 1, which has 4 pixels per unit.
        return int(std::clamp(std::ceil(std::log2(density / sharpness()) - 0.25f), -4.f, float(largestLevel())));
    }
    void forgetStalePixels() const {
        // When the epoch has changed, the pixels and orders made under the old one are dropped. It
        // has to run before places, ordered or shown is used.
        if (std::exchange(made, pixelEpoch) != pixelEpoch) rest();
    }
    PlaceRef paintNow(DrawDevice& device, int level) const {
        // The limit holds only for replacing pixels that can still be shown; a picture with none
        // is painted whatever it costs.
        if (shown && sharpenedPixels >= SharpenedInAFrame) return nullptr;
        PlaceRef place = placePixels(device, painting(level)(), true);
        if (shown) sharpenedPixels += std::size_t(place->rect.width) * place->rect.height;
        return place;
    }
    Errand& order(int level) const {
        auto& [pixels, painted] = ordered[level];
        // Each level is ordered once; asking again returns the errand that is already under way.
        if (!painted) {
            pixels = std::make_shared<Pixels>();
            painted = doAside([pixels = pixels, paint = painting(level)] { *pixels = paint(); });
        }
        return *painted;
    }
    PlaceRef take(DrawDevice& device, int level) const {
        // Removes the order and moves its pixels out, so the order must exist and its painting
        // must be done.
        return placePixels(device, std::move(*ordered.extract(level).mapped().pixels), true);
    }
    // Null while they are being painted, or when this frame has no time left for them.
    PlaceRef fetch(DrawDevice& device, int level) const {
        Errand& painted = order(level);
        painted.need();
        bool ready = false;
        // Only a picture with nothing to show may hold up the frame, and all such pictures share
        // the same allowance. The others just look whether the painting is done.
        double patience = shown ? 0 : std::max(0., timeForWaiting.left());
        timeForWaiting.spend([&] { ready = painted.isDone(patience); });
        // Finished pixels are put off only when both limits are used up: with no time left but
        // 300,000 pixels fetched, this one still goes through.
        if (!ready || (timeForPixels.left() <= 0 && fetchedPixels >= FetchedInAnyFrame)) return nullptr;
        PlaceRef place;
        timeForPixels.spend([&] { place = take(device, level); });
        fetchedPixels += std::size_t(place->rect.width) * place->rect.height;
        return place;
    }

    mutable std::map<int, PlaceRef> places;
    mutable std::map<int, OrderedPixels> ordered;
    // Owned by places; null until the first pixels arrive.
    mutable const PixelPlace* shown = nullptr;
    mutable float low = 0, high = 0;
    mutable int made = -1;
};

bool isLarge(Size size) { return size.width * size.height > 300 * 300; }

struct FilePicture : Picture {
    FilePicture(std::string path, Size natural) : file(std::move(path)) { size = natural; }
    // Expects size to be the file's own size in pixels. A file of 512 by 256 for a recipe of 128
    // by 128 gets a density of 4 and a size of 128 by 64, so it fits the recipe's box and keeps
    // its proportions.
    void takeTheShapeOf(Recipe from) {
        const Size room = sizeOf(from);
        density = std::max(size.width / room.width, size.height / room.height);
        size = {size.width / density, size.height / density};
        stretch = from.stretch;
        from.file.clear();
        recipe = std::make_shared<Recipe>(std::move(from));
    }
    Painting painting(int level) const override {
        const float scale = sharpness() * std::exp2(float(level));
        // Everything is captured by value, as this may run on another thread after the picture is
        // gone. It is mutable because it counts the level up to 0.
        return [file = file, recipe = recipe, size = size, scale, level]() mutable {
            auto made = loadImage(file);
            if (!made) warning("%s: damaged picture, %s", file, recipe ? "drawn by its recipe" : "left out");
            if (!made && recipe) return paintRecipe(*recipe, size, scale);
            // Each level below 0 halves the file once, so -2 leaves a quarter of the width and
            // height.
            for (; made && level < 0; ++level) made = halved(*made);
            // A file that can't be unpacked and has no recipe still yields one pixel, so the
            // callers always have something to place.
            return made ? std::move(*made) : Pixels(1, 1);
        };
    }
    float sharpness() const override { return density; }
    // A large one is hardly sharper than the screen, as with recipes: its pixels would take too much memory.
    int largestLevel() const override {
        // With 4 pixels per unit and a screen of 2 this is -1, so the file is halved once. On a
        // screen of 3 it is 0 and the file stays whole.
        const int enough = int(std::ceil(std::log2(pixelScale() / density) - 0.5f));
        return isLarge(size) ? std::clamp(enough, -4, 0) : 0;
    }

    std::string file;
    float density = 1;
    std::shared_ptr<const Recipe> recipe;  // for a file whose damage only shows when it is unpacked
};

struct DrawnPicture : Picture {
    explicit DrawnPicture(Recipe from) : recipe(std::make_shared<Recipe>(std::move(from))) {
        size = sizeOf(*recipe);
        stretch = recipe->stretch;
    }
    Painting painting(int level) const override {
        float scale = sharpness() * std::exp2(float(level));
        return [recipe = recipe, size = size, scale] { return paintRecipe(*recipe, size, scale); };
    }
    float sharpness() const override { return pixelScale(); }
    // Small recipes of ordinary detail may be painted at up to four times the screen's sharpness;
    // the others are stretched instead.
    int largestLevel() const override { return recipe->detail != 1 || isLarge(size) ? 0 : 2; }

    std::shared_ptr<const Recipe> recipe;
};

struct GreyPicture : Picture {
    explicit GreyPicture(const Picture& from) : from(from) {
        name = from.name;
        size = from.size;
        stretch = from.stretch;
    }
    Painting painting(int level) const override {
        // Holds the coloured painting itself and not the picture, so it may outlive both. The
        // picture is painted again from its source, even if its coloured pixels exist.
        return [colored = from.painting(level)] {
            Pixels pixels = colored();
            removeColors(pixels);
            return pixels;
        };
    }
    float sharpness() const override { return from.sharpness(); }
    int largestLevel() const override { return from.largestLevel(); }

    const Picture& from;  // its owner
};

// A picture to draw into. It keeps its pixels until the screen's sharpness changes; then its owner has to draw it
// again.
struct Target : Drawable {
    const PixelPlace* place(DrawDevice& device, float) const override {
        // The density is ignored. A new page replaces the old one when the epoch changes, and what
        // was drawn there is lost.
        if (made != pixelEpoch || !pixels) {
            int width = std::max(1, int(std::ceil(size.width * pixelScale())));
            int height = std::max(1, int(std::ceil(size.height * pixelScale())));
            pixels = std::make_shared<PixelPlace>(device.makePage(width, height, true), PixelRect{0, 0, width, height});
            made = pixelEpoch;
        }
        return pixels.get();
    }
    mutable PlaceRef pixels;
    mutable int made = -1;
};

std::unordered_map<std::string, std::shared_ptr<Picture>>& pictures() {
    // Never deleted, so no picture is destroyed when the program ends.
    static auto* all = new std::unordered_map<std::string, std::shared_ptr<Picture>>;
    return *all;
}

std::vector<const Picture*> allPictures() {  // including the grey ones
    std::vector<const Picture*> all;
    // Follows the chain, because a grey picture can be asked for its own grey one.
    for (auto& [name, colored] : pictures())
        for (const Picture* picture = colored.get(); picture; picture = picture->grey.get()) all.push_back(picture);
    return all;
}

// Held weakly, so that waiting here doesn't keep a picture from being purged.
std::vector<std::weak_ptr<const Picture>> prepared;  // until the device has their pixels

// A readable file wins, and an ordinary recipe then only lends it size and stretch; a catchAll one
// leaves the file its own size. A file whose size can't be read falls back to the recipe, and a
// name with neither to the recipe "missing".
std::shared_ptr<Picture> makePicture(std::string_view name) {
    auto recipe = findRecipe(name);
    if (std::string file = recipe ? recipe->file : fileOf(name); !file.empty()) {
        if (auto size = sizeOfImage(file)) {  // unpacking it takes long, so other threads do that when it is shown
            auto picture = std::make_shared<FilePicture>(file, *size);
            if (recipe && !recipe->catchAll) picture->takeTheShapeOf(*recipe);
            return picture;
        }
        warning("%s: damaged picture, %s", file, recipe ? "drawn by its recipe" : "shown as a plain box");
        if (recipe) recipe->file.clear();
    } else if (!recipe) {
        warning("no file and no recipe for picture '%s', shown as a plain box", name);
    }
    return std::make_shared<DrawnPicture>(recipe ? *recipe : findRecipe("missing").value_or(Recipe{}));
}

}

TextureRef findTexture(std::string_view name) {
    auto& picture = pictures()[std::string(name)];
    if (!picture) {
        picture = makePicture(name);
        picture->name = name;
    }
    return picture;
}

TextureRef preparePicture(std::string_view name) {
    // Needs no check, since findTexture returns only what the map holds, and that is always a
    // Picture.
    auto picture = std::static_pointer_cast<Picture>(findTexture(name));
    if (!paintsAside) return picture;
    picture->prepare(pixelScale());
    // Must come after prepare, which sets the current time. The time unseen is then minus
    // infinity, below every limit, until place sets a real one.
    picture->drawnAt = INFINITY;  // keeps its pixels until it is first seen
    prepared.push_back(picture);
    return picture;
}

void placePreparedPictures(DrawDevice& device) {
    lastDrawing = getGlobalTime();
    std::erase_if(prepared, [&](auto& held) {
        auto picture = held.lock();
        return !picture || picture->takePrepared(device);
    });
}

bool textureExists(std::string_view name) { return findRecipe(name) || !fileOf(name).empty(); }

// Lives as long as the coloured one, so its users may ask again in every frame.
TextureRef greyTexture(const TextureRef& texture) {
    auto picture = std::dynamic_pointer_cast<Picture>(texture);
    if (!picture) return texture;
    if (!picture->grey) picture->grey = std::make_unique<GreyPicture>(*picture);
    // Points to the grey picture but shares ownership of the coloured one. Users of the grey one
    // therefore count in use_count, and purgePictures spares both.
    return {picture, picture->grey.get()};
}

TextureRef makeTarget(Size size) {
    auto target = std::make_shared<Target>();
    target->size = size;
    return target;
}

std::vector<PictureUse> heldPictures() {
    std::vector<PictureUse> list;
    // Less one for the map's own reference. The bytes are those of the coloured picture alone.
    for (auto& [name, picture] : pictures()) list.push_back({name, picture.use_count() - 1, picture->bytes()});
    return list;
}

void purgePictures() {
    std::erase_if(pictures(), [](auto& held) { return held.second.use_count() == 1; });
}

void coverPictures() {
    constexpr double LastFrames = 0.25;  // seconds
    // Marks what was on show until just now, so that its pixels outlast a screen laid over it.
    // Drawing a picture takes the mark away.
    for (const Picture* picture : allPictures())
        if (picture->unseenFor() < LastFrames) picture->isCovered = true;
}

// Keeps a screenful. The largest and longest unseen pictures go first.
static void restSurplus(std::vector<const Picture*> unseen) {
    constexpr double ScreenBytes = 720 * 1480 * 4;
    double left = ScreenBytes * pixelScale() * pixelScale();
    // Ascending by bytes times seconds unseen, so the pictures that cost least to keep are counted
    // first.
    std::ranges::sort(unseen, {}, [](auto* picture) { return double(picture->bytes()) * picture->unseenFor(); });
    for (const Picture* picture : unseen)
        if ((left -= double(picture->bytes())) < 0) picture->rest();
}

void restPictures() {
    if (getGlobalTime() - lastDrawing > JustSeen) return;  // after a long frame, pictures only seem to be unseen
    constexpr std::size_t Large = 128 * 128 * 4;
    std::vector<const Picture*> unseen, covered;
    for (const Picture* picture : allPictures()) {
        if (picture->unseenFor() <= JustSeen) continue;
        // A picture that left the screen gives up its orders even if its pixels may stay.
        picture->dropOrders();
        // Large ones go after 30 seconds even when there is room. They then have no bytes and stay
        // off both lists.
        if (picture->bytes() >= Large && picture->unseenFor() > LongUnseen) picture->rest();
        if (picture->bytes() > 0) (picture->isOutOfSight() ? unseen : covered).push_back(picture);
    }
    // Each list has a screenful of its own, so pictures out of sight don't push out the covered
    // ones.
    restSurplus(std::move(unseen));
    restSurplus(std::move(covered));
}

// Makes room on shared pages and returns whether any picture was put to rest, so the caller knows
// if another try can help.
bool restOldSmallPictures() {
    static double noneAt = -1;  // a frame may ask once per letter
    // Once nothing was found, further calls at the same time return at once instead of walking all
    // pictures again.
    if (noneAt == getGlobalTime()) return false;
    std::vector<const Picture*> unseen = allPictures();
    std::erase_if(unseen, [](auto* picture) { return picture->unseenFor() <= JustSeen || !picture->sharesAPage(); });
    auto covered = std::ranges::partition(unseen, &Picture::isOutOfSight);
    // Covered pictures are touched only when none are out of sight.
    if (covered.begin() != unseen.begin()) unseen.erase(covered.begin(), covered.end());
    std::ranges::sort(unseen, {}, &Picture::drawnAt);
    // The longer unseen half, rounded up: of 5 pictures 3 rest, and a single one rests too, so a
    // list that isn't empty always frees something.
    for (const Picture* picture : std::span(unseen).first((unseen.size() + 1) / 2)) picture->rest();
    if (unseen.empty()) noneAt = getGlobalTime();
    return !unseen.empty();
}

std::size_t pixelBytes() { return PixelPage::held; }
