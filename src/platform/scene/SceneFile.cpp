#include "platform/scene/SceneFile.h"

#include "platform/data/Bundle.h"
#include "platform/data/Json.h"
#include "platform/scene/BoundEvent.h"
#include "platform/scene/Scenes.h"

#include <fmt/format.h>

namespace
{
	/// Keeps the templates that fields of a tree refer to.
	class HeldTemplates : public Component
	{
	public:
		std::vector<Asset> mTemplates;
		DESCRIBE(HeldTemplates, SCENE_ONLY(mTemplates))
	};
	REGISTER(HeldTemplates)

	/// Builds a tree in two passes: first all objects and components, then their fields, so that each reference finds its object.
	class TreeReader
	{
	public:
		TreeReader(const std::string& inFile, std::string_view inText, bool inTemplate)
			: mText(inText), mTemplate(inTemplate)
		{
			mContext.mFile = inFile;
			mContext.mText = inText;
			mContext.mKnownOnly = true;
			mContext.mSceneFile = true;
			mContext.mReference = [this](const Value& inValue, const FieldType& inType, void* outField) { ReadReference(inValue, inType, outField); };
			mContext.mCheck = [this](const ClassInfo& inClass, const void* inRecord) { return WhatIsWrong(inClass, inRecord); };
		}

		Value Parse() const											{ return Json::Parse(mText, mContext.mFile); }

		/// Adds to an object of another file: what it has counts as brought along by a base.
		void Extend(const Value& inValue, SceneObject& inObject, const std::string& inPath)
		{
			MarkAsBase(inObject);
			Fill(inValue, inObject, inPath);
		}

		SceneObject& Make(const Value& inValue, SceneObject* inParent, const std::string& inPath)
		{
			const std::string name = inValue["name"].AsText("Object");
			SceneObject* object = inParent && !inValue["base"].IsNone() ? nullptr : FindPart(inParent, name);
			if (!object)
				object = &MakeFresh(inValue, inParent, name, inPath);
			Fill(inValue, *object, inPath);
			return *object;
		}

		void ReadFields(const std::vector<SceneObject*>& inRoots)
		{
			mRoots = inRoots;
			for (const Part& part : mParts)
			{
				mOwner = &part.mComponent->pObject();
				mContext.mPath = part.mPath;
				ReadValue(part.mFields, *part.mType, dynamic_cast<void*>(part.mComponent), mContext);
			}
		}

		void Report(const std::string& inMessage, const std::string& inPath, const std::string& inMember)
		{
			mContext.Report(inMessage, inPath, inMember, "SceneObject");
		}

	private:
		struct Part
		{
			Component* mComponent;
			Value mFields;
			const FieldType* mType;
			std::string mPath;
		};

		void Fill(const Value& inValue, SceneObject& outObject, const std::string& inPath)
		{
			ReadPlacement(inValue, outObject, inPath);

			const auto& components = inValue["components"];
			for (size_t i = 0; i < components.Size(); ++i)
				AddComponent(components[i], outObject, fmt::format("{}.components[{}]", inPath, i));

			const auto& children = inValue["children"];
			for (size_t i = 0; i < children.Size(); ++i)
				Make(children[i], &outObject, fmt::format("{}.children[{}]", inPath, i));
		}

		/// A child that the base of its parent has brought along: the file changes it.
		SceneObject* FindPart(SceneObject* inParent, const std::string& inName)
		{
			if (!inParent || !mFromBase.contains(inParent))
				return nullptr;
			SceneObject* found = inParent->Child(inName).Get();
			return found && mFromBase.contains(found) ? found : nullptr;
		}

		SceneObject& MakeFresh(const Value& inValue, SceneObject* inParent, const std::string& inName, const std::string& inPath)
		{
			if (const Value& base = inValue["base"]; !base.IsNone())
			{
				const Asset asset = Assets::Find(base.AsText(), AssetKind::Template);
				if (const Template* found = asset ? asset.As<Template>() : nullptr)
				{
					SceneObject& copy = SceneObject::CopyAsleep(found->pRoot(), inParent, mTemplate);
					copy.pName(inName);
					if (inParent && copy.pLayer() == 0)
						SetLayer(copy, inParent->pLayer());
					MarkAsBase(copy);
					return copy;
				}
				Report("there is no template \"" + base.AsText() + "\"", inPath + ".base", "base");
			}
			return SceneObject::CreateAsleep(inName, inParent, mTemplate);
		}

		/// Also for all below that have no other one: a template may not know where it will stand.
		static void SetLayer(SceneObject& outObject, int inLayer)
		{
			const int before = outObject.pLayer();
			outObject.pLayer(inLayer);
			for (SceneObject* child : outObject.pChildren())
				if (child->pLayer() == before)
					SetLayer(*child, inLayer);
		}

		void MarkAsBase(SceneObject& inObject)
		{
			mFromBase.emplace(&inObject, true);
			for (SceneObject* child : inObject.pChildren())
				MarkAsBase(*child);
		}

		template <class T, class Set>
		void Read(const Value& inObject, const char* inMember, const std::string& inPath, Set inSet)
		{
			const Value& value = inObject[inMember];
			if (value.IsNone())
				return;
			T read{};
			mContext.mPath = inPath + "." + inMember;
			if (ReadValue(value, cFieldType<T>, &read, mContext))
				inSet(read);
		}

		void ReadPlacement(const Value& inValue, SceneObject& outObject, const std::string& inPath)
		{
			static constexpr std::string_view known[] = {"name", "base", "tag", "layer", "active", "static", "persistent", "position", "rotation", "scale", "components", "children"};
			for (const auto& [member, value] : inValue.GetMap())
				if (std::find(std::begin(known), std::end(known), member) == std::end(known))
					Report("an object has no member \"" + member + "\"", inPath + "." + member, member);

			Read<std::string>(inValue, "tag", inPath, [&](const std::string& v) { outObject.pTag(v); });
			Read<bool>(inValue, "active", inPath, [&](bool v) { outObject.pActive(v); });
			Read<bool>(inValue, "static", inPath, [&](bool v) { outObject.pStatic(v); });
			Read<bool>(inValue, "persistent", inPath, [&](bool v) { outObject.pPersistent(v); });
			Read<Vec3>(inValue, "position", inPath, [&](Vec3 v) { outObject.pTransform().pLocalPosition(v); });
			Read<Vec3>(inValue, "rotation", inPath, [&](Vec3 v) { outObject.pTransform().pLocalEuler(v); });
			Read<Vec3>(inValue, "scale", inPath, [&](Vec3 v) { outObject.pTransform().pLocalScale(v); });
			Read<std::string>(inValue, "layer", inPath, [&](const std::string& v) {
				if (Layers::Exists(v))
					SetLayer(outObject, Layers::Number(v));
				else
					Report("there is no layer \"" + v + "\"", inPath + ".layer", "layer");
			});
		}

		void AddComponent(const Value& inValue, SceneObject& outObject, const std::string& inPath)
		{
			const std::string name = inValue["class"].AsText();
			const ClassInfo* info = Classes::Find(name);
			if (!info || !info->mCreate || !info->mAsTracked)
				return Report("there is no component \"" + name + "\"", inPath + ".class", "class");

			Component* component = nullptr;
			if (mFromBase.contains(&outObject))
				for (Component* there : outObject.pComponents())
					if (!component && &there->GetClass() == info)
						component = there;
			if (!component)
				component = &outObject.Add(*info);
			component->pEnabled(inValue["enabled"].AsBool(component->pEnabled()));

			Value::Map fields;
			for (const auto& [member, value] : inValue.GetMap())
				if (member != "class" && member != "enabled")
					fields[member] = value;
			mTypes.push_back(std::make_unique<FieldType>(FieldType{FieldKind::Record}));
			mTypes.back()->mClass = info->mGetter;
			mParts.push_back({component, std::move(fields), mTypes.back().get(), inPath});
		}

		/// A call of a method that its target lacks would do nothing, without a word.
		std::string WhatIsWrong(const ClassInfo& inClass, const void* inRecord) const
		{
			if (&inClass != &BoundCall::StaticClass())
				return {};
			const auto& [target, method, argument] = *static_cast<const BoundCall*>(inRecord);
			if (!target)
				return {};
			bool isWhole = !mTemplate || target->pParent();			// who takes a template as a base may add what its root lacks
			for (const Component* component : target->pComponents())
			{
				if (component->GetClass().Method(method))
					return {};
				isWhole |= !component->GetClass().mMethods.empty();
			}
			return isWhole ? fmt::format("\"{}\" has no method \"{}\"", target->pName(), method) : std::string();
		}

		/// "." is the own object, "./A" stands below it, "../A" beside it, "Root/A" begins at a root of the file.
		SceneObject* FindObject(const std::string& inPath) const
		{
			std::string_view path = inPath;
			SceneObject* at = mOwner;
			if (path == ".")
				return at;
			if (!path.starts_with("./") && !path.starts_with("../"))
			{
				const size_t slash = path.find('/');
				for (SceneObject* root : mRoots)
					if (root->pName() == path.substr(0, slash))
						return slash == std::string_view::npos ? root : root->Child(path.substr(slash + 1)).Get();
				return nullptr;
			}
			while (at && (path.starts_with("./") || path.starts_with("../") || path == ".."))
			{
				if (path.starts_with(".."))
					at = at->pParent().Get();
				const size_t slash = path.find('/');
				path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
			}
			return at && !path.empty() ? at->Child(path).Get() : at;
		}

		void ReadReference(const Value& inValue, const FieldType& inType, void* outField)
		{
			const std::string& path = inValue.GetText();
			Tracked* target = nullptr;
			if (SceneObject* object = path.empty() ? nullptr : FindObject(path))
				target = PartOf(*object, inType);
			else if (const Asset asset = path.empty() ? Asset() : Assets::Find(path, AssetKind::Template))
			{
				if (const Template* found = asset.As<Template>())
				{
					SceneObject& root = *mRoots.front();
					const Ref<HeldTemplates> held = root.Get<HeldTemplates>();
					(held ? *held : dynamic_cast<HeldTemplates&>(root.Add(HeldTemplates::StaticClass()))).mTemplates.push_back(asset);
					target = PartOf(found->pRoot(), inType);
				}
			}
			if (!path.empty() && !target)
				throw std::runtime_error(fmt::format("there is no {} at \"{}\"", ShortName(inType.mTarget), path));
			Fields::SetReference(inType, outField, target);
		}

		/// The object itself, or its first component of the class that the field wants.
		static Tracked* PartOf(SceneObject& inObject, const FieldType& inType)
		{
			if (inType.mTarget == SceneObject::StaticClass().mTypeName)
				return &inObject;
			const ClassInfo* wanted = Classes::Find(inType.mTarget);
			if (wanted && wanted->mFromTracked)
				for (Component* component : inObject.pComponents())
					if (wanted->mFromTracked(component))
						return component;
			return nullptr;
		}

		std::string_view mText;
		bool mTemplate;
		ReadContext mContext;
		std::unordered_map<const SceneObject*, bool> mFromBase;
		std::vector<std::unique_ptr<FieldType>> mTypes;
		std::vector<Part> mParts;
		std::vector<SceneObject*> mRoots;
		SceneObject* mOwner = nullptr;								// of the field being read
	};

	class SceneAsset : public AssetObject
	{
	public:
		explicit SceneAsset(std::string inText) : mText(std::move(inText)) { }
		const std::string mText;
	};

	std::string TextOf(const Bytes& inBytes)						{ return {inBytes.begin(), inBytes.end()}; }
}

std::unique_ptr<SceneObject> SceneFiles::ReadTemplate(const std::string& inFile, std::string_view inText)
{
	TreeReader reader(inFile, inText, true);
	const Value value = reader.Parse();
	std::unique_ptr<SceneObject> root(&reader.Make(value, nullptr, ""));
	reader.ReadFields({root.get()});
	return root;
}

/// The objects of a file in their order. {"scene": "bundle/part"} stands for all of another file; an object there that is
/// called like one that stands already adds to it.
static void MakeRoots(const std::string& inFile, std::string_view inText, std::vector<std::unique_ptr<TreeReader>>& outReaders, std::vector<SceneObject*>& outRoots)
{
	TreeReader& reader = *outReaders.emplace_back(std::make_unique<TreeReader>(inFile, inText, false));
	const std::vector<SceneObject*> others = outRoots;
	const Value value = reader.Parse();
	const Value& objects = value["objects"];
	for (size_t i = 0; i < objects.Size(); ++i)
	{
		const std::string path = fmt::format("objects[{}]", i), part = objects[i]["scene"].AsText(), name = objects[i]["name"].AsText();
		const auto other = std::ranges::find_if(others, [&](const SceneObject* o) { return o->pName() == name; });
		if (!part.empty())
		{
			if (const Asset asset = Assets::Find(part, AssetKind::Scene))
				MakeRoots(part, asset.As<SceneAsset>()->mText, outReaders, outRoots);
			else
				reader.Report("there is no scene \"" + part + "\"", path + ".scene", "scene");
		}
		else if (other != others.end())
			reader.Extend(objects[i], **other, path);
		else
			outRoots.push_back(&reader.Make(objects[i], nullptr, path));
	}
}

std::vector<SceneObject*> SceneFiles::ReadScene(const std::string& inFile, std::string_view inText)
{
	std::vector<std::unique_ptr<TreeReader>> readers;
	std::vector<SceneObject*> roots;
	MakeRoots(inFile, inText, readers, roots);
	for (const auto& reader : readers)								// a reference reaches the objects of all files
		reader->ReadFields(roots);
	return roots;
}

void SceneFiles::Install()
{
	Assets::RegisterLoader(AssetKind::Template, [](const std::string& inName, const Bytes& inBytes) -> std::shared_ptr<AssetObject> {
		return std::make_shared<Template>(ReadTemplate(inName, TextOf(inBytes)));
	});
	Assets::RegisterLoader(AssetKind::Scene, [](const std::string&, const Bytes& inBytes) -> std::shared_ptr<AssetObject> {
		return std::make_shared<SceneAsset>(TextOf(inBytes));
	});
	Scenes::SetSource([](const std::string& inName, std::vector<SceneObject*>& outRoots) {
		Asset asset = Assets::Find(inName + "/" + inName, AssetKind::Scene);		// a scene lies in a bundle of its own name
		if (!asset)
			asset = Assets::Find(inName, AssetKind::Scene);
		const SceneAsset* scene = asset ? asset.As<SceneAsset>() : nullptr;
		if (scene)
			outRoots = ReadScene(inName, scene->mText);
		return scene != nullptr;
	});
}
