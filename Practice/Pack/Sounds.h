#pragma once

#include <filesystem>
#include <string>

namespace Practice {

// Plays the notes of a text file into the content of a WAV file. Throws ContentError.
//
//     tempo 96                      beats a minute
//     loops                         what still sounds at the end goes on at the beginning
//
//     harp 0.5    C4 E4 G4+C5 -     an instrument with its loudness, and its notes, each a beat long;
//     bass        C2/4              "/" gives another length, which stays until the next one; "-" is a rest
//
// Lines that stand together sound together; an empty line begins the next part. The instruments are harp,
// strings, flute, horn, bass, bell, drum and wood.
std::string PlayNotes(const std::filesystem::path& file);

}  // namespace Practice
