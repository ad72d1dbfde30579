#pragma once

#include "Engine/Scene/Behaviour.h"

namespace Model {

// Pools for scenes in which many copies of one object come and go. Nothing in the game has so many yet:
// windows keep the few that they need in lists of their own.

// How a pool grows that runs low: by one object, or by as many as it has made.
enum class PoolInflationType { INCREMENT, DOUBLE };

// Marks an object of a pool.
class PoolObject : public Engine::Behaviour {
public:
    std::string poolName;
    bool isPooled = false;  // it waits there
};

// Copies of one object, which wait switched off below a holder until somebody needs one. One always stays
// there: the next copies are made of it.
class Pool {
public:
    // The holder stands below `parent`.
    Pool(std::string name, const Engine::SceneObject& model, Engine::SceneObject& parent, int size,
         PoolInflationType type);
    Pool(const Pool&) = delete;
    ~Pool();  // with all that wait

    // Switched on, if wanted.
    PoolObject& NextAvailableObject(bool autoActive);
    void ReturnObjectToPool(PoolObject& object);
    int ObjectsInUse() const { return objectsInUse; }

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

// Pools by name, for scene objects that come and go often.
//
//     PoolManager::Instance().InitPool("spark", "spark", 10, PoolInflationType::DOUBLE);
//     PoolObject* spark = PoolManager::Instance().GetObjectFromPool("spark");
//     PoolManager::Instance().ReturnTransformToPool(&spark->Owner());
class PoolManager : public Engine::Behaviour {
public:
    // Made when it is first asked for; it stays when scenes change.
    static PoolManager& Instance();

    // Of the template that a bundle is there for. A pool that exists stays as it is. False, with a line in
    // the log, when there is no such template.
    bool InitPool(const std::string& poolName, const std::string& templateName, int size,
                  PoolInflationType type);
    // Of an object at hand, under its name.
    bool InitPool(const Engine::SceneObject* model, int size, PoolInflationType type);

    // None: there is no such pool.
    PoolObject* GetObjectFromPool(const std::string& poolName, bool autoActive = true);
    // Makes the pool first, with so many objects, if it has to.
    PoolObject* GetObjectFromPool(const std::string& poolName, const std::string& templateName,
                                  bool autoActive, int autoCreate);
    // What belongs to no pool stays as it is.
    void ReturnObjectToPool(Engine::SceneObject& object);
    // The same for one that hangs somewhere.
    void ReturnTransformToPool(Engine::SceneObject* object);
    void ClearPool(const std::string& poolName);

    void OnDestroyed() override;

private:
    std::map<std::string, std::unique_ptr<Pool>> poolDict;
};

}  // namespace Model
