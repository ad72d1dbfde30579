#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Model {

// Thrown for files that aren't tables, or that don't fit this client.
struct TableError : std::runtime_error {
    TableError(const std::string& file, const std::string& reason)
        : std::runtime_error("读表失败: " + file + ", 原因: " + reason) {}
};

template <class T>
class Lazy;

static_assert(std::endian::native == std::endian::little, "tables are little-endian and read with memcpy");

template <class T>
concept Number = std::integral<T> || std::floating_point<T>;

// The bytes of a configuration table: little-endian numbers, UTF-8 strings after a 16-bit length, lists after
// a 32-bit count. Values are read at the current position and written at the end. Throws TableError before it
// would read, skip or allocate more than the remaining bytes can hold.
class ByteArray {
public:
    ByteArray() = default;
    ByteArray(std::string file, std::string content) : name(std::move(file)), bytes(std::move(content)) {}

    const std::string& Name() const { return name; }
    const std::string& Bytes() const { return bytes; }
    std::size_t Position() const { return position; }
    std::size_t BytesAvailable() const { return bytes.size() - position; }

    void CheckAvailable(std::size_t size) const {
        if (size > BytesAvailable()) FailOutOfData(size);
    }

    void MoveTo(std::size_t newPosition) {
        position = 0;
        Skip(newPosition);
    }

    void Skip(std::size_t size) {
        CheckAvailable(size);
        position += size;
    }

    template <class T>
    T Read() {
        T value{};
        Read(value);
        return value;
    }

    void Read(Number auto& value) {
        CheckAvailable(sizeof value);
        std::memcpy(&value, bytes.data() + position, sizeof value);
        position += sizeof value;
    }

    void Read(std::string& value) { value = ReadView(); }

    // Returns a string without copying it. Valid as long as these bytes.
    std::string_view ReadView() {
        const std::size_t length = Read<std::uint16_t>();
        Skip(length);
        return {bytes.data() + position - length, length};
    }

    template <class T>
    void Read(std::vector<T>& list) {
        list.resize(ReadCount<T>());
        if constexpr (Number<T>) {
            if (list.empty()) return;
            std::memcpy(list.data(), bytes.data() + position, list.size() * sizeof(T));
            position += list.size() * sizeof(T);
        } else {
            for (T& element : list) Read(element);
        }
    }

    template <class T>
    void Read(Lazy<T>& value) {
        value = Lazy<T>(*this, position);
        SkipValue<T>();
    }

    // Skips one value without decoding it.
    template <class T>
    void SkipValue() {
        if constexpr (Number<T>) {
            Skip(sizeof(T));
        } else if constexpr (std::same_as<T, std::string>) {
            ReadView();
        } else {
            using Element = typename T::value_type;
            const std::size_t count = ReadCount<Element>();
            if constexpr (Number<Element>) return Skip(count * sizeof(Element));
            for (std::size_t i = 0; i < count; ++i) SkipValue<Element>();
        }
    }

    void Write(Number auto value) { bytes.append(reinterpret_cast<const char*>(&value), sizeof value); }
    void Write(const std::string& value);

    template <class T>
    void Write(const std::vector<T>& list) {
        Write(static_cast<std::int32_t>(list.size()));
        for (const T& element : list) Write(element);
    }

    template <class T>
    void Write(const Lazy<T>& value) {
        Write(*value);
    }

private:
    // Returns the length of a list, if the remaining bytes can hold it. Negative lengths count as 0.
    template <class T>
    std::size_t ReadCount() {
        constexpr std::size_t smallest = Number<T> ? sizeof(T) : std::same_as<T, std::string> ? 2 : 4;
        const auto count = Read<std::int32_t>();
        if (count <= 0) return 0;
        CheckAvailable(count * smallest);
        return static_cast<std::size_t>(count);
    }

    [[noreturn]] void FailOutOfData(std::size_t wanted) const;

    std::string name;  // the file's name, for error messages
    std::string bytes;
    std::size_t position = 0;
};

// A column that is decoded on first use, then cached. For rows of which most columns are rarely read.
template <class T>
class Lazy {
public:
    Lazy() = default;
    Lazy(T known) : value(std::move(known)) {}
    Lazy(ByteArray& table, std::size_t at) : source(&table), position(at) {}

    const T& operator*() const {
        if (source) {
            source->MoveTo(position);
            source->Read(value);
            source = nullptr;
        }
        return value;
    }
    const T* operator->() const { return &**this; }
    operator const T&() const { return **this; }

private:
    mutable T value{};
    mutable ByteArray* source = nullptr;
    std::size_t position = 0;
};

}  // namespace Model
