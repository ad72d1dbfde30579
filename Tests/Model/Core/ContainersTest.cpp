/*
 * Checks order, uniqueness and clean-up in the map and queue containers. The cases mostly fill a
 * container, remove an entry, and then look at which entries are left and in which order. The two
 * multi-maps share one typed suite, so what it expects must hold for sorted and unsorted keys
 * alike; order by key has its own test.
 */
#include "Model/Core/Containers.h"

#include <gtest/gtest.h>

using namespace Model;

TEST(Containers, ListMapKeepsInsertionOrder) {
    ListMap<std::string, int> map;
    // Count() is evaluated before the entry exists, so the values are 0, 1 and 2.
    for (const char* key : {"a", "b", "c"}) map.Add(key, map.Count());
    EXPECT_THROW(map.Add("a", 9), std::invalid_argument);
    EXPECT_TRUE(map.Remove("a"));
    EXPECT_FALSE(map.Remove("a"));
    map.Set("b", 7);
    EXPECT_EQ(map.Keys(), (std::vector<std::string>{"b", "c"}));
    EXPECT_EQ(map.Values(), (std::vector{7, 2}));
    EXPECT_EQ(map.GetKeyIndex("c"), 1);
    EXPECT_EQ(map.GetKeyIndex("a"), -1);
    // Reading a missing key yields a default value instead of throwing.
    EXPECT_EQ(map.Get("a"), 0);
}

TEST(Containers, DoubleMapIsOneToOne) {
    DoubleMap<int, std::string> map;
    map.Add(1, "A");
    // Key 2 would share the value "A", and the next line would give key 1 a second value. Both are
    // dropped without an exception and the first pair stays.
    map.Add(2, "A");
    map.Add(1, "B");
    map.Add(3, "C");
    EXPECT_EQ(map.GetValueByKey(1), "A");
    EXPECT_EQ(map.GetKeyByValue("A"), 1);
    EXPECT_FALSE(map.ContainsKey(2));
    EXPECT_FALSE(map.ContainsValue("B"));
    EXPECT_TRUE(map.Contains(1, "C"));  // both exist, though not as a pair
    map.RemoveByValue("A");
    EXPECT_FALSE(map.ContainsKey(1));
    EXPECT_EQ(map.GetValueByKey(1), "");
}

template <class Map>
struct MultiMaps : testing::Test {};
using BothMultiMaps = testing::Types<MultiMap<int, char>, UnOrderMultiMap<int, char>>;
TYPED_TEST_SUITE(MultiMaps, BothMultiMaps);

TYPED_TEST(MultiMaps, KeysAreRemovedWithTheirLastValue) {
    TypeParam map;
    // Key 5 holds x, y, x. Removing x takes the first match only, which leaves y, x.
    for (const char value : {'x', 'y', 'x'}) map.Add(5, value);
    map.Add(3, 'z');
    EXPECT_TRUE(map.Remove(5, 'x'));
    EXPECT_EQ(map.GetAll(5), (std::vector{'y', 'x'}));
    EXPECT_EQ(map.GetOne(5), 'y');
    EXPECT_TRUE(map.Remove(3, 'z'));
    EXPECT_FALSE(map.Remove(3, 'z'));
    EXPECT_EQ(map.Find(3), nullptr);
    // Count() counts keys: 5 still has two values.
    EXPECT_EQ(map.Count(), 1);
    EXPECT_TRUE(map.Remove(5));
    EXPECT_THROW(map.First(), std::out_of_range);
    map.Add(7, 'n');  // reuses a vector
    EXPECT_EQ(map.GetAll(7), std::vector{'n'});
}

TEST(Containers, MultiMapIsSorted) {
    MultiMap<int, char> map;
    for (const int key : {5, 2, 9}) map.Add(key, 'x');
    EXPECT_EQ(map.FirstKey(), 2);
}

TEST(Containers, QueueDictionaryIsFirstInFirstOut) {
    QueueDictionary<std::string, int> queue;
    // On an empty queue this does nothing.
    queue.Dequeue();
    for (const char* key : {"a", "b", "c"}) queue.Enqueue(key, queue.Count());
    EXPECT_THROW(queue.Enqueue("a", 9), std::invalid_argument);
    queue.Remove("a");
    EXPECT_EQ(queue.FirstKey(), "b");
    EXPECT_EQ(queue.FirstValue(), 1);
    queue.Dequeue();
    EXPECT_EQ(queue.Get("c"), 2);
    EXPECT_EQ(queue.Count(), 1);
}
