/*
 * Wraps standard containers to add insertion order, reverse lookup, several values for a key, or a
 * queue with lookup. Several classes hold the same keys in two places, and each change must update
 * both: ListMap's hash map gives positions in its two vectors, DoubleMap's maps mirror each other,
 * and QueueDictionary's deque lists the keys of its map. The multimaps share one base, whose
 * getters rely on stored vectors not being empty. A duplicate key throws in ListMap::Add and
 * QueueDictionary::Enqueue, is ignored by DoubleMap, and gains another value in the multimaps.
 */
#pragma once

#include <algorithm>
#include <deque>
#include <map>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

// Containers for both layers. Not thread-safe. DoubleMap, UnOrderMultiMap and QueueDictionary are for future
// features: nothing uses them yet.
namespace Model {

// A hash map that keeps the insertion order and gives each key an index. Lookup takes constant time, removal
// is linear.
template <class K, class V>
class ListMap {
public:
    int Count() const { return static_cast<int>(keys.size()); }
    const std::vector<K>& Keys() const { return keys; }
    const std::vector<V>& Values() const { return values; }

    // Returns a default value if the key is missing.
    V Get(const K& key) const {
        // A missing key and a stored default value look the same to the caller; ContainsKey tells
        // them apart.
        const int index = GetKeyIndex(key);
        return index < 0 ? V() : values[static_cast<std::size_t>(index)];
    }
    // Replaces the value in place, or appends it if the key is new.
    void Set(const K& key, V value) {
        const int index = GetKeyIndex(key);
        if (index < 0) {
            Add(key, std::move(value));
        } else {
            values[static_cast<std::size_t>(index)] = std::move(value);
        }
    }
    bool ContainsKey(const K& key) const { return dict.contains(key); }
    // Returns -1 if the key is missing. An index stays valid only until an earlier key is removed.
    int GetKeyIndex(const K& key) const {
        const auto found = dict.find(key);
        return found == dict.end() ? -1 : found->second;
    }
    void Add(const K& key, V value) {
        // The new index is the count before the vectors grow. The hash map is asked first, so a
        // duplicate throws before either vector has changed.
        if (!dict.emplace(key, Count()).second) throw std::invalid_argument("ListMap: duplicate key");
        keys.push_back(key);
        values.push_back(std::move(value));
    }
    bool Remove(const K& key) {
        const auto found = dict.find(key);
        if (found == dict.end()) return false;
        const int index = found->second;
        dict.erase(found);
        keys.erase(keys.begin() + index);
        values.erase(values.begin() + index);
        // The keys behind the gap have moved down by one, so their indexes must follow. After
        // removing b from [a, b, c], the index of c changes from 2 to 1; removing the last key
        // changes none.
        for (int i = index; i < Count(); ++i) dict[keys[static_cast<std::size_t>(i)]] = i;
        return true;
    }
    void Clear() {
        keys.clear();
        values.clear();
        dict.clear();
    }

private:
    std::vector<K> keys;
    std::vector<V> values;
    std::unordered_map<K, int> dict;
};

// A bidirectional map: both keys and values are unique. Add ignores duplicates.
template <class K, class V>
class DoubleMap {
public:
    void Add(const K& key, const V& value) {
        // Either duplicate is enough to refuse the pair. After (1, a), both (1, b) and (2, a) are
        // ignored; accepting one of them would leave the two maps with different pairs.
        if (kv.contains(key) || vk.contains(value)) return;
        kv.emplace(key, value);
        vk.emplace(value, key);
    }
    V GetValueByKey(const K& key) const { return Find(kv, key); }
    K GetKeyByValue(const V& value) const { return Find(vk, value); }
    void RemoveByKey(const K& key) { Remove(kv, vk, key); }
    void RemoveByValue(const V& value) { Remove(vk, kv, value); }
    bool ContainsKey(const K& key) const { return kv.contains(key); }
    bool ContainsValue(const V& value) const { return vk.contains(value); }
    // Returns true if both exist, even if they don't belong together.
    bool Contains(const K& key, const V& value) const { return kv.contains(key) && vk.contains(value); }
    template <class F>
    void ForEach(const F& action) const {
        for (const auto& [key, value] : kv) action(key, value);
    }
    void Clear() {
        kv.clear();
        vk.clear();
    }

private:
    template <class A, class B>
    static B Find(const std::unordered_map<A, B>& map, const A& key) {
        const auto found = map.find(key);
        return found == map.end() ? B() : found->second;
    }
    template <class A, class B>
    static void Remove(std::unordered_map<A, B>& from, std::unordered_map<B, A>& back, const A& key) {
        const auto found = from.find(key);
        if (found == from.end()) return;
        // The opposite entry goes first, because found->second is needed to find it and is gone
        // once the entry is erased from this map.
        back.erase(found->second);
        from.erase(found);
    }

    std::unordered_map<K, V> kv;
    std::unordered_map<V, K> vk;
};

// A multimap with a vector for each key. The key is removed with its last value. Empty vectors are reused.
template <class T, class K, class Map>
class BasicMultiMap {
public:
    // Counts the keys, not the values.
    int Count() const { return static_cast<int>(dictionary.size()); }
    const Map& GetDictionary() const { return dictionary; }
    void Add(const T& key, K value) {
        auto found = dictionary.find(key);
        // A spare vector is fetched only for a new key; otherwise it would be taken from the pool
        // and thrown away.
        if (found == dictionary.end()) found = dictionary.emplace(key, FetchList()).first;
        found->second.push_back(std::move(value));
    }
    // Removes one occurrence of the value.
    bool Remove(const T& key, const K& value) {
        const auto found = dictionary.find(key);
        if (found == dictionary.end()) return false;
        auto& list = found->second;
        // Takes the first match: removing 5 from [5, 7, 5] leaves [7, 5]. The search is linear,
        // and the order of the rest is kept.
        const auto at = std::find(list.begin(), list.end(), value);
        if (at == list.end()) return false;
        list.erase(at);
        // This overload also erases the map's entry, so neither the list nor the iterator may be
        // used afterwards.
        if (list.empty()) Remove(key);
        return true;
    }
    bool Remove(const T& key) {
        const auto found = dictionary.find(key);
        if (found == dictionary.end()) return false;
        // The vector must be handed over before the entry that owns it is erased.
        RecycleList(found->second);
        dictionary.erase(found);
        return true;
    }
    std::vector<K> GetAll(const T& key) const {
        const auto* list = Find(key);
        return list ? *list : std::vector<K>();
    }
    // Returns the stored vector, or null.
    const std::vector<K>* Find(const T& key) const {
        const auto found = dictionary.find(key);
        return found == dictionary.end() ? nullptr : &found->second;
    }
    K GetOne(const T& key) const {
        const auto* list = Find(key);
        // The oldest remaining value. front() needs a vector with values, which holds because
        // Remove drops a key together with its last one.
        return list ? list->front() : K();
    }
    bool Contains(const T& key, const K& value) const {
        const auto* list = Find(key);
        return list && std::find(list->begin(), list->end(), value) != list->end();
    }
    bool ContainsKey(const T& key) const { return dictionary.contains(key); }
    const auto& First() const {
        // begin() of an empty map must not be dereferenced. With the sorted map this is the
        // smallest key; with the hash map, it is an arbitrary one.
        if (dictionary.empty()) throw std::out_of_range("the map is empty");
        return *dictionary.begin();
    }
    // The vectors are destroyed here instead of being recycled; earlier spare ones stay.
    void Clear() { dictionary.clear(); }

private:
    // Limits the memory that idle vectors can hold after many keys have been removed.
    static constexpr std::size_t MostSpareLists = 101;

    std::vector<K> FetchList() {
        if (spare.empty()) return {};
        auto list = std::move(spare.back());
        spare.pop_back();
        return list;
    }
    void RecycleList(std::vector<K>& list) {
        // Clearing destroys the values but keeps the capacity, which is what makes reuse
        // worthwhile. If the pool is full, the vector is left to be destroyed with its entry.
        list.clear();
        if (spare.size() < MostSpareLists) spare.push_back(std::move(list));
    }

    Map dictionary;
    std::vector<std::vector<K>> spare;
};

// Sorted by key.
template <class T, class K>
class MultiMap : public BasicMultiMap<T, K, std::map<T, std::vector<K>>> {
public:
    // Throws std::out_of_range if the map is empty, through First.
    const T& FirstKey() const { return this->First().first; }
};

template <class T, class K>
class UnOrderMultiMap : public BasicMultiMap<T, K, std::unordered_map<T, std::vector<K>>> {};

// A FIFO queue with lookup by key.
template <class T, class K>
class QueueDictionary {
public:
    int Count() const { return static_cast<int>(list.size()); }
    bool ContainsKey(const T& key) const { return dictionary.contains(key); }
    void Enqueue(const T& key, K value) {
        // The key joins the queue only after the map has accepted it, so a duplicate leaves both
        // parts unchanged.
        if (!dictionary.emplace(key, std::move(value)).second) {
            throw std::invalid_argument("QueueDictionary: duplicate key");
        }
        list.push_back(key);
    }
    void Dequeue() {
        // The key is copied, so that Remove's argument doesn't refer to the element that it
        // erases. An empty queue is left alone.
        if (!list.empty()) Remove(T(list.front()));
    }
    void Remove(const T& key) {
        // The key can be anywhere in the queue, so this search is linear, unlike lookups in the
        // map.
        const auto at = std::find(list.begin(), list.end(), key);
        if (at == list.end()) return;
        dictionary.erase(key);
        list.erase(at);
    }
    // at() throws std::out_of_range on an empty queue, and FirstValue passes that on.
    const T& FirstKey() const { return list.at(0); }
    K& FirstValue() { return dictionary.at(FirstKey()); }
    // Throws std::out_of_range if the key is missing, and doesn't insert it as operator[] would.
    K& Get(const T& key) { return dictionary.at(key); }
    void Clear() {
        list.clear();
        dictionary.clear();
    }

private:
    std::deque<T> list;
    std::unordered_map<T, K> dictionary;
};

}  // namespace Model
