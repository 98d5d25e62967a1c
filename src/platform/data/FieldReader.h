#pragma once

#include "platform/data/ReadContext.h"

#include <vector>

/// Puts a value that stands for itself, or a short list such as a vector, into a field. Gives what is wrong with it,
/// or nothing when all is well. A field that can't take the value keeps its own.
std::string PutValue(const Value& inValue, const FieldType& inType, void* outField, const ReadContext& inContext);

/// "expected a whole number, got the text "many"".
std::string Mismatch(const FieldType& inType, const Value& inValue);

/// Whether a member is filled from data, and written to it.
bool IsRead(const Member& inMember, const ReadContext& inContext);
bool IsWritten(const Member& inMember);

/// Puts a key into a buffer from which `FieldType::mPut` takes it. False when the text is no such key.
class MapKey
{
public:
	bool Set(const FieldType& inType, const std::string& inText);
	const void* Get() const											{ return mText ? static_cast<const void*>(mText) : &mNumber; }

private:
	const std::string* mText = nullptr;
	int64_t mNumber = 0;											// of the key's own size
};

/// Builds a `Value` piece by piece.
class ValueBuilder
{
public:
	void Add(Value inValue);
	void Start(Value inEmpty);										// a list or a map
	void Key(std::string inKey)										{ mKey = std::move(inKey); }
	void End()														{ mOpen.pop_back(); }
	bool IsOpen() const												{ return !mOpen.empty(); }
	Value Take()													{ return std::move(mRoot); }

private:
	Value& Place(Value inValue);

	Value mRoot;
	std::vector<Value*> mOpen;
	std::string mKey;
};

/// Takes a document piece by piece and fills a field with it, without a tree in between.
class FieldReader
{
public:
	FieldReader(const FieldType& inType, void* outField, const ReadContext& inContext);
	FieldReader(const ClassInfo& inClass, void* outObject, const ReadContext& inContext);

	void Add(Value inValue);										// a text, number, flag or nothing
	void Start(bool inIsMap);
	void Key(std::string& ioKey);
	void End();
	bool pAllFitted() const											{ return mAllFitted; }

private:
	struct Target
	{
		const FieldType* mType = nullptr;							// none: the value is passed over
		void* mField = nullptr;
	};

	/// A record, list or map that is being filled. The last one is the innermost.
	struct Level
	{
		const FieldType* mType = nullptr;
		void* mField = nullptr;
		const ClassInfo* mClass = nullptr;							// of a record
		const Member* mMember = nullptr;							// whose value comes next; none when the record has no such member
		size_t mNext = 0;											// entry of the list; where the record's next member is likely to be
		std::string mKey;											// of the map, or unknown to the record
		std::vector<const Member*> mSeen;							// when reading is strict
	};

	Target Next();
	void Put(const Value& inValue, Target inTarget);
	void Enter(const FieldType* inType, const ClassInfo* inClass, void* outField);
	void CheckMembers(const Level& inRecord);
	void Report(std::string inMessage);

	const ReadContext& mContext;
	Target mRoot;
	const ClassInfo* mRootClass = nullptr;							// in place of a type
	std::vector<Level> mLevels;
	ValueBuilder mTree;												// for fields that take a map or list as a whole
	Target mTreeTarget;
	int mSkipped = 0;												// open maps and lists that no field wants
	bool mAllFitted = true;
};
