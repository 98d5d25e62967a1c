#include "framework/core/PoolManager.h"

#include "platform/core/Service.h"

REGISTER(DespawnPooledObject)

namespace
{
	using Pool = std::vector<Ref<SceneObject>>;

	struct Pools
	{
		std::unordered_map<std::string, Pool> mPooledObjects;
		Ref<SceneObject> mPoolRoot;
	};

	Pool* Find(const std::string& inPool)
	{
		auto& pools = State<Pools>().mPooledObjects;
		const auto found = pools.find(inPool);
		return found == pools.end() ? nullptr : &found->second;
	}

	bool HasName(const std::string& inPool)
	{
		if (inPool.empty())
			Log::Error("Error! poolName cannot be empty");
		return !inPool.empty();
	}

	SceneObject& AddTo(Pool& ioPool, const std::string& inName, Ref<SceneObject> inTemplate)
	{
		SceneObject& copy = SceneObject::Copy(inTemplate, PoolManager::pPoolRoot());
		ioPool.push_back(copy);
		copy.pName(inName + "-" + std::to_string(ioPool.size()));
		return copy;
	}
}

SceneObject& PoolManager::pPoolRoot()
{
	auto& root = State<Pools>().mPoolRoot;
	if (!root)
	{
		root = SceneObject::Create("PoolRoot");
		root->pPersistent(true);
	}
	return *root;
}

bool PoolManager::IsPoolCreated(const std::string& inPool)
{
	return HasName(inPool) && Find(inPool);
}

bool PoolManager::CreatePool(const std::string& inPool, int inSize, Ref<SceneObject> inTemplate)
{
	if (!HasName(inPool) || Find(inPool))
		return false;
	if (!inTemplate || inSize <= 0)
	{
		Log::Error(!inTemplate ? "Error! prefab cannot be null" : "Error! poolSize should be greater than zero");
		return false;
	}
	Pool pool;
	for (int i = 0; i < inSize; ++i)
		AddTo(pool, inPool, inTemplate).pActive(false);
	State<Pools>().mPooledObjects[inPool] = std::move(pool);
	return true;
}

Ref<SceneObject> PoolManager::Spawn(const std::string& inPool, Ref<SceneObject> inTemplate)
{
	if (!HasName(inPool) || (!Find(inPool) && !CreatePool(inPool, 5, inTemplate)))
		return {};
	Pool& pool = *Find(inPool);
	if (std::erase_if(pool, [](const Ref<SceneObject>& o) { return !o; }) > 0)
		Log::Error("Error! Pool object is null. Do not destroy pooled objects, Call Despawn instead of Destroy.");
	for (const Ref<SceneObject>& object : pool)
		if (!object->pActive())
		{
			const Ref<SceneObject> spawned = object;				// switching it on may reach this pool
			spawned->pActive(true);
			return spawned;
		}
	const Ref<SceneObject> source = pool.empty() ? inTemplate : pool.front();
	if (!source)
		return {};
	SceneObject& added = AddTo(pool, inPool, source);
	added.pActive(true);
	return added;
}

void PoolManager::Despawn(const std::string& inPool, Ref<SceneObject> inObject)
{
	if (!inObject)
		return Log::Error("Error! object cannot be null");
	if (inPool.empty())
		return Log::Error("Error! poolName cannot be empty : " + inObject->pName());
	if (!Find(inPool))
		return Log::Error("Error Despawning! Pool " + inPool + " not found.");
	inObject->pActive(false);
	inObject->SetParent(pPoolRoot());
}

bool PoolManager::ReleasePool(const std::string& inPool)
{
	if (!HasName(inPool))
		return false;
	const Pool* pool = Find(inPool);
	if (!pool)
	{
		Log::Error("Error! Pool " + inPool + " isnot found.");
		return false;
	}
	for (const Ref<SceneObject>& object : *pool)
		if (object)
			object->Destroy();
	State<Pools>().mPooledObjects.erase(inPool);
	return true;
}

void DespawnPooledObject::Init(float inSeconds, const std::string& inPool)
{
	mPoolName = inPool;
	CallLater(inSeconds, &DespawnPooledObject::Despawn, this);
}

void DespawnPooledObject::Despawn()
{
	PoolManager::Despawn(mPoolName, pObject());
}
