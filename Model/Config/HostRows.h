#pragma once

#include "Model/Config/Columns.h"

// Tables that the host layer reads, too. They are looked up for every effect and sound that is played, so
// strings and lists are decoded lazily.
namespace Model {

// A visual effect.
struct effect_proto {
    int Id;
    Lazy<std::string> name;           // of its asset and bundle; empty if nothing is visible
    int pos_type;                     // 1: moves with its target, 2: stays where the target was
    Lazy<std::string> pos_name;       // the target's child to attach it to; empty: the target itself
    Lazy<std::vector<float>> offset;  // [x, y, z], or nothing
    int scale;                        // in thousandths
    int duration;
    Lazy<std::vector<std::vector<int>>> sounds;
    using columns =
        Columns<&effect_proto::Id, &effect_proto::name, &effect_proto::pos_type, &effect_proto::pos_name,
                &effect_proto::offset, &effect_proto::scale, &effect_proto::duration, &effect_proto::sounds>;
};

struct sound_info {
    int Id;
    Lazy<std::string> name;  // of its clip and bundle
    int type;                // 1 music, 3 a window's sound
    int time;                // in ms, for sounds without a clip
    int loop, is_common;
    int volume;  // in thousandths
    int delay;   // in ms
    using columns =
        Columns<&sound_info::Id, &sound_info::name, &sound_info::type, &sound_info::time, &sound_info::loop,
                &sound_info::is_common, &sound_info::volume, &sound_info::delay>;
};

}  // namespace Model
