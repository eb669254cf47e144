/*
 * Turns a skeleton's JSON into flat, indexed data. readSkeleton reads the text into records, then
 * Builder writes out bones, slots and animations in that order, because slots need the indices of
 * their bone's copies and animations need those of both. The maps `bones` and `slots` keep the
 * indices of all copies of a name, so one channel in the file becomes a line for each copy. Steps
 * made of poses are first rewritten as ordinary keys. What refers to a missing name is left out,
 * and `told` limits the warnings about it.
 */
#include "engine/scene/skeleton_data.h"

#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/base/take_number.h"
#include "engine/base/text.h"
#include "engine/scene/layout/tag.h"

namespace {

using KeyList = std::vector<std::vector<Json>>;  // [time, values..., "ease"]
using Channels = std::map<std::string, KeyList>;

struct BoneRecord {
    std::string name, parent;
    float x = 0, y = 0, rotation = 0, scale = 1, opacity = 1;
    int copies = 1;
    float turn = 0, later = 0;                                                         // from one copy to the next
    float spreadX = 0, spreadY = 0, spreadTurn = 0, spreadScale = 0, spreadLater = 0;  // random range for each copy
    FIELDS(BoneRecord, name, parent, x, y, rotation, scale, opacity, copies, turn, later, spreadX, spreadY, spreadTurn,
           spreadScale, spreadLater)
};
struct SlotRecord {
    std::string name, bone, picture;
    std::vector<std::string> colors;  // copies take them in turn
    float x = 0, y = 0, rotation = 0, width = 0, height = 0;
    bool light = false;
    FIELDS(SlotRecord, name, bone, picture, colors, x, y, rotation, width, height, light)
};
struct AnimationRecord {
    float duration = 0;  // 0: up to the last key
    std::map<std::string, Channels> bones, slots;
    KeyList steps;  // [time, "pose pose", "ease"]
    KeyList events;
    FIELDS(AnimationRecord, duration, bones, slots, steps, events)
};
using Pose = std::map<std::string, Json>;  // a bone's [turn, x, y, scale across, scale up], or a slot's picture
struct SkeletonRecord {
    std::vector<BoneRecord> bones;
    std::vector<SlotRecord> slots;
    std::map<std::string, AnimationRecord> animations;
    std::vector<std::array<std::string, 2>> alike;
    std::map<std::string, std::string> look;
    std::map<std::string, Pose> poses;
    float mix = 0;
    bool looksRight = false;
    FIELDS(SkeletonRecord, bones, slots, animations, alike, look, poses, mix, looksRight)
};

using Data = SkeletonData;
using Names = std::map<std::string, std::vector<int>>;  // indices of a name's copies

bool readChannel(std::string_view word, Data::Channel& to) {
    return readWord(word, to,
                    {{"move", Data::Move},
                     {"rotate", Data::Rotate},
                     {"scale", Data::Scale},
                     {"fade", Data::Fade},
                     {"color", Data::Tint},
                     {"picture", Data::Picture},
                     {"order", Data::Order}});
}

float measureOf(const Json& json) {
    float read = 0;
    toMeasure(json.number(), read);
    return read;
}

// Colour parts from 0 to 1, the range in which keys are mixed; Skeleton turns them back into
// bytes.
std::array<float, 4> parts(Color c) { return {c.r / 255.f, c.g / 255.f, c.b / 255.f, c.a / 255.f}; }

class Builder {
public:
    Builder(Data& data, const SkeletonRecord& record, std::string_view file) : data(data), record(record), file(file) {}

    void build() {
        data.mix = record.mix;
        data.look = record.look;
        data.looksRight = record.looksRight;
        data.pictures = {""};
        for (auto& [pattern, name] : record.alike) data.alike.emplace_back(pattern, name);
        for (auto& bone : record.bones)
            if (bone.parent.empty()) addBone(bone, -1, 0);
        // What the recursion from the roots didn't reach has a missing parent, hangs in a ring or
        // lies beyond MostBones. Its own name goes into `told` as well, so slots and animations
        // that depend on it stay quiet.
        for (auto& bone : record.bones)
            if (!bones.contains(bone.name)) {
                complain("bone", bone.name, "does not hang on", bone.parent);
                told.insert(bone.name);
            }
        for (auto& slot : record.slots) addSlot(slot);
        for (auto& [name, animation] : record.animations) addAnimation(name, animation);
    }

private:
    // Goes by the missing name alone, whatever the kind: five slots on the same lost bone give one
    // warning.
    void complain(std::string_view kind, std::string_view name, std::string_view what, const std::string& missing) {
        if (told.insert(missing).second) warning("%s: %s \"%s\" %s \"%s\"", file, kind, name, what, missing);
    }

    // Copies of copies multiply, so their number is limited.
    static constexpr std::size_t MostBones = 1000;

    // Adds the copies of a bone, each followed at once by its children, so a bone's index is
    // always above its parent's. `bone` must be an element of record.bones, as its place there
    // seeds the random numbers. A figure therefore comes out the same each time it is read, and
    // the children under each copy of a parent are spread alike.
    void addBone(const BoneRecord& bone, int parent, float later) {
        // This generator takes a seed of 0 as 1, so without the + 1 the first two bones would
        // share their numbers.
        std::minstd_rand chance(unsigned(&bone - record.bones.data()) + 1);
        // Gives -range to range: a remainder of 500 makes -0.5, so -5 for a range of 10. A number
        // is drawn even for a range of 0, so setting one range doesn't change the others.
        auto spread = [&chance](float range) { return range * (float(chance() % 2001) / 1000 - 1); };
        for (int copy = 0; copy < std::clamp(bone.copies, 1, 100) && data.bones.size() < MostBones; ++copy) {
            int own = int(data.bones.size());
            float size = bone.scale * (1 + spread(bone.spreadScale));
            // Lags add up from parent to child. The third copy with a `later` of 0.1, under a
            // parent that lags 0.5, gets 0.7 plus the random part, which only ever delays it
            // further.
            float lag = later + copy * bone.later + std::abs(spread(bone.spreadLater));
            data.bones.push_back(
                {bone.name,
                 parent,
                 lag,
                 {bone.x + spread(bone.spreadX), bone.y + spread(bone.spreadY),
                  bone.rotation + copy * bone.turn + spread(bone.spreadTurn), size, size, bone.opacity}});
            bones[bone.name].push_back(own);
            for (auto& child : record.bones)
                if (parentOf(child) == &bone) addBone(child, own, lag);
        }
    }

    // If several bones have the same name, the first one gets the children; addBone compares
    // addresses to tell them apart.
    const BoneRecord* parentOf(const BoneRecord& bone) const {
        auto parent = std::ranges::find(record.bones, bone.parent, &BoneRecord::name);
        return bone.parent.empty() || parent == record.bones.end() ? nullptr : &*parent;
    }

    int pictureIndex(const std::string& name) {
        auto place = std::ranges::find(data.pictures, name);
        if (place == data.pictures.end()) place = data.pictures.insert(place, name);
        return int(place - data.pictures.begin());
    }

    void addSlot(const SlotRecord& slot) {
        if (!bones.contains(slot.bone)) {
            complain("slot", slot.name, "has no bone", slot.bone);
            told.insert(slot.name);
            return;
        }
        const Transform place = placed({slot.x, slot.y}, slot.rotation);
        for (int bone : bones[slot.bone]) {
            auto& copies = slots[slot.name];
            // Counts on through the copies of this slot: with two colours, the third copy takes
            // the first colour again.
            std::string color = slot.colors.empty() ? "" : slot.colors[copies.size() % slot.colors.size()];
            copies.push_back(int(data.slots.size()));
            // With "*" an animation reaches all slots. It sorts before letters and digits, so its
            // lines are applied before those of slots with such names, and a slot's own line wins
            // on the same channel.
            slots["*"].push_back(int(data.slots.size()));
            data.slots.push_back({bone,
                                  pictureIndex(slot.picture),
                                  place,
                                  {slot.width, slot.height},
                                  color,
                                  slot.light ? Canvas::Add : Canvas::Normal});
        }
    }

    // If a step names several poses, the later ones win.
    Pose poseOf(const std::string& animation, const std::vector<Json>& step) {
        Pose all;
        for (const std::string& name : split(step[1].text(), " ")) {
            auto pose = record.poses.find(name);
            if (pose != record.poses.end())
                for (auto& [target, value] : pose->second) all[target] = value;
            else if (!name.empty()) complain("animation", animation, "has no pose", name);
        }
        return all;
    }

    // Every step becomes a key for everything that any step moves; what its own poses don't name is at rest there.
    void writeOutSteps(const std::string& name, AnimationRecord& animation) {
        std::erase_if(animation.steps, [](auto& step) { return step.size() < 2; });
        Pose moved;
        // merge keeps the first value found for a target, and its type decides below: text means a
        // slot's picture, anything else a bone.
        for (auto& step : animation.steps) moved.merge(poseOf(name, step));
        for (auto& step : animation.steps) {
            Pose pose = poseOf(name, step);
            const Json &time = step[0], ease = step.size() > 2 ? step[2] : Json("sine");
            for (auto& [target, some] : moved) {
                const Json& value = pose[target];
                if (some.isText()) {
                    animation.slots[target]["picture"].push_back({time, value.isText() ? value : usualPicture(target)});
                    continue;
                }
                auto number = [&](std::size_t i, double usual) { return i < value.size() ? value[i].number() : usual; };
                Channels& bone = animation.bones[target];
                bone["rotate"].push_back({time, number(0, 0), ease});
                bone["move"].push_back({time, number(1, 0), number(2, 0), ease});
                // Without a second scale the first counts both ways: [30, 0, 0, 2] gives 2 and 2,
                // and [30] alone gives 1 and 1.
                bone["scale"].push_back({time, number(3, 1), number(4, number(3, 1)), ease});
            }
            animation.duration = std::max(animation.duration, measureOf(time));
        }
    }

    Json usualPicture(const std::string& slot) const {
        auto found = std::ranges::find(record.slots, slot, &SlotRecord::name);
        return found == record.slots.end() ? "" : found->picture;
    }

    // Takes a copy of the record, since writeOutSteps adds keys to it.
    void addAnimation(const std::string& name, AnimationRecord from) {
        writeOutSteps(name, from);
        Data::Animation made{name, from.duration};
        addLines(made, from.bones, bones, false);
        addLines(made, from.slots, slots, true);
        // A length from the file or the last step replaces the one from addLines, which includes
        // lags. A last key at 1 s with a lag of 0.3 s makes 1.3 s, but if it comes from a step the
        // animation lasts 1 s, and in a loop Skeleton wraps the late copies.
        if (from.duration > 0) made.duration = from.duration;
        for (auto& event : from.events)
            if (event.size() == 2) made.events.push_back({measureOf(event[0]), event[1].text()});
        data.animations.push_back(std::move(made));
    }

    void addLines(Data::Animation& to, const std::map<std::string, Channels>& from, Names& names, bool ofSlots) {
        for (auto& [target, channels] : from) {
            if (!names.contains(target)) {
                complain("animation", to.name, "can't change", target);
                continue;
            }
            for (auto& [word, list] : channels) {
                Data::Channel channel;
                // readChannel must come first, as `channel` has no value until it succeeds. Empty
                // lists are left out because sampling needs at least one key.
                if (!readChannel(word, channel) || (channel >= Data::Tint) != ofSlots || list.empty()) {
                    complain("animation", to.name, "can't change", target + " " + word);
                    continue;
                }
                auto keys = std::make_shared<std::vector<Data::Key>>();
                for (auto& key : list) keys->push_back(readKey(to.name, channel, key));
                // Sampling relies on this order, and so does back() below. Keys at the same time
                // stay in the order of the list, and the last of them holds from then on.
                std::ranges::stable_sort(*keys, {}, &Data::Key::time);
                for (int index : names[target]) {
                    float later = data.bones[ofSlots ? data.slots[index].bone : index].later;
                    to.lines.push_back({channel, index, later, keys});
                    to.duration = std::max(to.duration, keys->back().time + later);
                }
            }
        }
    }

    // Reads a time, then values and an ease in any order. Values that are left out stay 0, and
    // numbers beyond the fourth overwrite the fourth.
    Data::Key readKey(std::string_view animation, Data::Channel channel, const std::vector<Json>& list) {
        Data::Key key{.time = list.empty() ? 0 : measureOf(list[0]), .value = {}, .ease = Ease::Sine};
        std::size_t numbers = 0;
        for (std::size_t i = 1; i < list.size(); ++i) {
            if (list[i].isNumber() && channel != Data::Picture) {
                key.value[std::min<std::size_t>(numbers++, 3)] = measureOf(list[i]);
                continue;
            }
            std::string text = list[i].text();
            if (readLayout(text, key.ease)) continue;
            if (channel == Data::Picture) key.value[0] = float(pictureIndex(text));
            else if (channel == Data::Order && slots.contains(text)) key.value[0] = float(slots[text][0] + 1);
            else if (channel == Data::Tint) key.value = parts(paletteColor(text));
            else complain("animation", animation, "has a key that is neither an ease nor a slot:", text);
        }
        // A single number scales both ways: [0.5, 2] gives 2 across and 2 up at 0.5 s.
        if (channel == Data::Scale && numbers == 1) key.value[1] = key.value[0];
        return key;
    }

    Data& data;
    const SkeletonRecord& record;
    std::string_view file;
    Names bones, slots;
    std::set<std::string> told;  // missing names: one warning each, and none for what depends on them
};

}

// An exact name wins over the patterns, and the first pattern that fits decides. Its target is
// looked up exactly, so one pattern never leads to another, and a target that doesn't exist gives
// null.
const SkeletonData::Animation* SkeletonData::find(std::string_view name) const {
    auto exactly = [this](std::string_view name) {
        auto place = std::ranges::find(animations, name, &Animation::name);
        return place == animations.end() ? nullptr : &*place;
    };
    if (auto own = exactly(name)) return own;
    auto other = std::ranges::find_if(alike, [name](auto& pair) { return matches(pair.first, name); });
    return other == alike.end() ? nullptr : exactly(other->second);
}

// Builder holds references to the record, which ends with this call, so the data gets its own
// copies of all names.
SkeletonDataRef readSkeleton(std::string_view json, std::string_view file) {
    SkeletonRecord record;
    auto data = std::make_shared<SkeletonData>();
    if (!readJson(record, json, {.file = file, .knownOnly = true})) return nullptr;
    Builder(*data, record, file).build();
    return data;
}
