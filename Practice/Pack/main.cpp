#include <iostream>

#include "Practice/Pack/Pack.h"

int main(int argc, char** argv) {
    if (argc != 2) {
        std::cerr << "packer FOLDER: builds the practice world's content into the folder\n";
        return 2;
    }
    try {
        Practice::BuildPack(Practice::ContentFolder(), argv[1]);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
    return 0;
}
