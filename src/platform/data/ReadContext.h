#pragma once

#include "platform/core/Fields.h"

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

/// A text that is no JSON or XML, or one member of it that doesn't fit its field.
struct ReadError : std::runtime_error
{
	std::string mMessage;											// "expected a whole number, got the text \"many\""
	std::string mPath;												// "Products[1].Version"
	std::string mMember;											// "Version"
	std::string mObject;											// class of the record being filled: "ProductInfo"
	std::string mFile;
	int mLine = 0;													// 0 when unknown

	ReadError(std::string inMessage, std::string inPath, std::string inMember, std::string inObject, std::string inFile, int inLine);
};

/// How data is read into described fields, and where from.
struct ReadContext
{
	bool mStrict = false;											// one missing or wrong member fails the whole
	bool mKnownOnly = false;										// a member that no field has is an error too
	bool mSceneFile = false;										// fills SCENE_ONLY members as well

	// What errors name.
	std::string mFile;
	std::string_view mText;											// the whole file, from which `ReadValue` learns the line
	std::string mPath;												// of the value within it: "objects[2].components[0]"

	/// Hears of each member that was skipped. Without it they are error lines in the log.
	std::function<void(const ReadError&)> mOnError;

	// How references and assets are found; they throw what is wrong. Without them references are left alone,
	// and assets are looked up by path.
	std::function<void(const Value&, const FieldType&, void* outField)> mReference;
	std::function<void(const Value&, const FieldType&, void* outField)> mAsset;

	/// Looks at each record once it is filled, and gives what is wrong with it, or nothing.
	std::function<std::string(const ClassInfo&, const void* inRecord)> mCheck;

	/// Tells of a member that is skipped. Throws when reading is strict.
	void Report(std::string inMessage, std::string inPath, std::string inMember, std::string inObject) const;
	void Tell(const ReadError& inError) const;
};
