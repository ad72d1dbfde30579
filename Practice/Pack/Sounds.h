#pragma once

#include <filesystem>
#include <string>

namespace Practice {

// Plays the notes of a text file and returns them as an Ogg file. Throws ContentError.
//
//     tempo 96                      beats a minute
//     reverb 0.2                    from 0 to 1 (default: 0.12)
//     damped 0.3                    struck notes lose two thirds of their loudness in so many seconds at the latest
//     loops                         what still sounds at the end goes on at the beginning
//
//     harp 0.5    C4 E4 G4+C5 -     an instrument with its loudness, and its notes, each a beat long;
//     bass        C2/4 0.3 C2>G2    "/" gives another length, which stays until the next one; "-" is a rest;
//                                   a number is another loudness; ">" slides from one note to another
//     drum        D2/1 A2/0.5 A2 x4 plays all that the line has so far four times
//
// Lines that stand together sound together; an empty line begins the next part. The instruments are harp,
// strings, fiddles (short notes), choir, flute, horn, bass, bell, drum, wood, and two without a pitch, brush and
// wind: their notes say how bright they are.
std::string PlayNotes(const std::filesystem::path& file);

}  // namespace Practice
