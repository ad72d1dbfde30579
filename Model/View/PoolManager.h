#pragma once

#include "Engine/Scene/Behaviour.h"

namespace Model {

// Object pools, for scenes with many short-lived copies of an object. The game doesn't use them yet: its
// windows only need small lists.

// How a pool grows when it runs low: by one object, or to twice its size.
enum class PoolInflationType { INCREMENT, DOUBLE };

// Marks an object of a pool.
class PoolObject : public Engine::Behaviour {
public:
    std::string poolName;
    bool isPooled = false;  // not in use
};

// Copies of an object. Unused ones are inactive, below a holder object. One always stays in the pool, as the
// template of further copies.
class Pool {
public:
    // Creates the holder below `parent`.
    Pool(std::string name, const Engine::SceneObject& model, Engine::SceneObject& parent, int size,
         PoolInflationType type);
    Pool(const Pool&) = delete;
    ~Pool();  // destroys the unused objects

    // Activates the object if `autoActive` is true.
    PoolObject& NextAvailableObject(bool autoActive);
    void ReturnObjectToPool(PoolObject& object);

    std::function<void()> onCleared;

private:
    void Add(PoolObject& object);
    void Populate(int count);
    PoolObject& Top();

    std::string poolName;
    PoolInflationType inflationType;
    Engine::Handle<Engine::SceneObject> rootObj;
    std::vector<Engine::Handle<PoolObject>> availableObjStack;
    int objectsInUse = 0;  // handed out minus returned
};

// Object pools by name.
//
//     PoolManager::Instance().InitPool("spark", "spark", 10, PoolInflationType::DOUBLE);
//     PoolObject* spark = PoolManager::Instance().GetObjectFromPool("spark");
//     PoolManager::Instance().ReturnTransformToPool(&spark->Owner());
class PoolManager : public Engine::Behaviour {
public:
    // Created on first use. Survives scene loads.
    static PoolManager& Instance();

    // Creates a pool for the template of the bundle with that name. Does nothing if the pool exists. Logs an
    // error and returns false if there is no such template.
    bool InitPool(const std::string& poolName, const std::string& templateName, int size,
                  PoolInflationType type);
    // Creates a pool for an existing object, and names it after that.
    bool InitPool(const Engine::SceneObject* model, int size, PoolInflationType type);

    // Returns null if there is no such pool.
    PoolObject* GetObjectFromPool(const std::string& poolName, bool autoActive = true);
    // Creates the pool if necessary, with `autoCreate` objects.
    PoolObject* GetObjectFromPool(const std::string& poolName, const std::string& templateName,
                                  bool autoActive, int autoCreate);
    // Ignores objects that belong to no pool.
    void ReturnObjectToPool(Engine::SceneObject& object);
    // Detaches the object from its parent first.
    void ReturnTransformToPool(Engine::SceneObject* object);
    void ClearPool(const std::string& poolName);

    void OnDestroyed() override;

private:
    std::map<std::string, std::unique_ptr<Pool>> poolDict;
};

}  // namespace Model
