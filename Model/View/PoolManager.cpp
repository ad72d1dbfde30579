/*
 * Keeps named pools of copies of scene objects, to be handed out and taken back. PoolManager finds
 * a Pool by name; for a return, it reads the name that Add has written into the object's
 * PoolObject. In a Pool, idle copies lie inactive on a stack. NextAvailableObject takes the last
 * one, but adds copies first if fewer than two are left, because further copies are made from an
 * idle one. Destroying a Pool destroys its holder, then calls `onCleared`, which releases the
 * bundle if InitPool loaded one.
 */
#include "Model/View/PoolManager.h"

#include "Engine/Core/Log.h"
#include "Engine/Scene/SceneGraph.h"
#include "Model/Core/Log.h"
#include "Model/Res/ResourcesComponent.h"

namespace Model {

Pool::Pool(std::string name, const Engine::SceneObject& model, Engine::SceneObject& parent, int size,
           PoolInflationType type)
    : poolName(std::move(name)),
      inflationType(type),
      rootObj(&Engine::SceneObject::Create(poolName + "Pool", &parent)) {
    // Populate copies an idle object, so a first one has to be added before it. A size of 10
    // therefore makes 11 objects, of which 10 can be handed out before the pool grows.
    Add(Engine::Instantiate(model, rootObj.Get()).GetOrAdd<PoolObject>());
    Populate(std::max(size, 1));
}

// Handing out doesn't change an object's parent, so one that its user hasn't moved is destroyed
// with the holder. The callback comes last, as the copies use the bundle it releases.
Pool::~Pool() {
    if (rootObj) rootObj->Destroy();
    if (onCleared) onCleared();
}

void Pool::Add(PoolObject& object) {
    Engine::SceneObject& owner = object.Owner();
    owner.SetActive(false);
    owner.SetName(poolName);
    owner.SetParent(rootObj.Get(), Engine::Placement::KeepLocal);
    object.poolName = poolName;
    object.isPooled = true;
    availableObjStack.emplace_back(&object);
}

// Ignores objects that were destroyed by others.
PoolObject& Pool::Top() {
    std::erase_if(availableObjStack, [](const auto& object) { return !object; });
    if (availableObjStack.empty()) throw std::logic_error("pool " + poolName + " has lost all its objects");
    return *availableObjStack.back();
}

void Pool::Populate(int count) {
    const Engine::SceneObject& model = Top().Owner();
    for (int i = 0; i < count; ++i) Add(Engine::Instantiate(model, rootObj.Get()).GetOrAdd<PoolObject>());
}

PoolObject& Pool::NextAvailableObject(bool autoActive) {
    // Called to drop destroyed objects before the idle ones are counted.
    Top();
    const int idle = static_cast<int>(availableObjStack.size());
    // With 1 idle and 10 in use, DOUBLE adds 11 copies, which makes 22 in total; INCREMENT adds 1.
    if (idle < 2) Populate(inflationType == PoolInflationType::DOUBLE ? idle + std::max(objectsInUse, 0) : 1);
    PoolObject& next = Top();
    availableObjStack.pop_back();
    ++objectsInUse;
    next.isPooled = false;
    if (autoActive) next.Owner().SetActive(true);
    return next;
}

void Pool::ReturnObjectToPool(PoolObject& object) {
    if (object.poolName != poolName) {
        return Log::Error("Trying to add object to incorrect pool " + object.poolName + " " + poolName);
    }
    --objectsInUse;
    // An object returned twice isn't put on the stack again, or two users could get the same one.
    if (!object.isPooled) Add(object);
}

PoolManager& PoolManager::Instance() {
    // The handle is empty once the manager is destroyed; the next call then creates a new one.
    static Engine::Handle<PoolManager> instance;
    if (!instance) {
        auto& object = Engine::SceneObject::Create("PoolManager");
        object.SurviveSceneLoads();
        instance = &object.Add<PoolManager>();
    }
    return *instance;
}

bool PoolManager::InitPool(const std::string& poolName, const std::string& templateName, int size,
                           PoolInflationType type) {
    if (poolDict.contains(poolName)) return true;
    auto& resources = ResourcesComponent::Instance();
    try {
        resources.LoadBundle(templateName);
    } catch (...) {
        Engine::LogCaught("Pool " + poolName + " has no template " + templateName);
        return false;
    }
    const auto* const model = resources.GetAsset<Engine::SceneObject>(templateName);
    if (!model) {
        // No pool will release this bundle, so it's done here.
        resources.UnloadBundle(templateName);
        Log::Error("Pool " + poolName + " has no template " + templateName);
        return false;
    }
    auto& pool = poolDict[poolName] = std::make_unique<Pool>(poolName, *model, Owner(), size, type);
    // The copies use assets of this bundle.
    pool->onCleared = [templateName] {
        if (auto* const loaded = ResourcesComponent::InstanceOrNone()) loaded->UnloadBundle(templateName);
    };
    return true;
}

bool PoolManager::InitPool(const Engine::SceneObject* model, int size, PoolInflationType type) {
    if (!model) {
        Log::Error("A pool needs a template");
        return false;
    }
    auto& pool = poolDict[model->Name()];
    // An existing pool with this name is kept, even if it was made from another object.
    if (!pool) pool = std::make_unique<Pool>(model->Name(), *model, Owner(), size, type);
    return true;
}

PoolObject* PoolManager::GetObjectFromPool(const std::string& poolName, bool autoActive) {
    const auto pool = poolDict.find(poolName);
    return pool == poolDict.end() ? nullptr : &pool->second->NextAvailableObject(autoActive);
}

PoolObject* PoolManager::GetObjectFromPool(const std::string& poolName, const std::string& templateName,
                                           bool autoActive, int autoCreate) {
    // If the pool exists, the template and the count are ignored. With a count of 0 or less, no
    // pool is created.
    if (autoCreate > 0) InitPool(poolName, templateName, autoCreate, PoolInflationType::INCREMENT);
    return GetObjectFromPool(poolName, autoActive);
}

void PoolManager::ReturnObjectToPool(Engine::SceneObject& object) {
    auto* const pooled = object.Get<PoolObject>();
    const auto pool = pooled ? poolDict.find(pooled->poolName) : poolDict.end();
    if (pool != poolDict.end()) pool->second->ReturnObjectToPool(*pooled);
}

void PoolManager::ReturnTransformToPool(Engine::SceneObject* object) {
    if (!object) return;
    object->SetActive(false);
    object->SetParent(nullptr);
    ReturnObjectToPool(*object);
}

void PoolManager::ClearPool(const std::string& poolName) {
    if (poolDict.erase(poolName) == 0) {
        return Log::Warning("can not find the pool, please check your pool name");
    }
    Log::Info("pool manager clear target pool");
}

void PoolManager::OnDestroyed() { poolDict.clear(); }

}  // namespace Model
