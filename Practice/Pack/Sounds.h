#pragma once

#include <filesystem>
#include <string>

namespace Practice {

// Plays the notes in a text file and returns an Ogg file. Throws ContentError.
//
//     tempo 96                      beats per minute
//     reverb 0.2                    from 0 to 1 (default: 0.12)
//     damped 0.3                    seconds in which struck notes lose two thirds of their loudness, at most
//     loops                         notes that ring beyond the end continue at the beginning
//
//     harp 0.5    C4 E4 G4+C5 -     an instrument, its loudness, and its notes; each is one beat long
//     bass        C2/4 0.3 C2>G2    "/" sets the length of this and the following notes; "-" is a rest;
//                                   a number sets the loudness; ">" slides from one note to another
//     drum        D2/1 A2/0.5 A2 x4 plays everything before the "x4" four times
//
// Consecutive lines are played together; an empty line starts the next part. The instruments are harp,
// strings, fiddles (short notes), choir, flute, horn, bass, bell, drum, wood, and two without a pitch, brush
// and wind: their notes define the brightness.
std::string PlayNotes(const std::filesystem::path& file);

}  // namespace Practice
