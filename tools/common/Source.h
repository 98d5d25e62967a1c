#pragma once

#include "platform/core/Fields.h"

#include <filesystem>
#include <memory>
#include <stdexcept>

/// What is wrong with a source, as "file:line: text".
class SourceError : public std::runtime_error
{
public:
	using std::runtime_error::runtime_error;
};

/// A value of a JSON source that knows where it stands, so that a fault can be told with file and line.
class Source
{
public:
	enum class Kind { None, Bool, Number, Text, List, Map };

	static Source Parse(const std::string& inText, const std::string& inFileName);
	static Source Read(const std::filesystem::path& inFile);

	Kind				pKind() const						{ return mKind; }
	int					pLine() const						{ return mLine; }
	const std::string&	pFile() const						{ return *mFile; }
	const std::string&	pText() const						{ return mText; }		// of a text; of a number as it is written
	double				pNumber() const						{ return mNumber; }		// of a flag 0 or 1
	size_t				Size() const						{ return mEntries.size(); }
	const Source&		operator[](size_t inIndex) const	{ return mEntries[inIndex]; }
	const std::string&	Key(size_t inIndex) const			{ return mKeys[inIndex]; }		// of a map
	const Source*		Find(std::string_view inKey) const;	// none when it isn't there

	[[noreturn]] void	Fail(const std::string& inWhat) const;

	/// Reads into a described object. An unknown member and a value of the wrong kind are errors; what is left out keeps its default.
	/// Colours are written as names of the palette or as "RRGGBB".
	template <class T>
	void				Into(T& outObject) const			{ Into(&outObject, T::StaticClass()); }
	void				Into(void* outObject, const ClassInfo& inClass) const;

private:
	friend class SourceParser;
	void				IntoField(void* outField, const FieldType& inType) const;
	void				Want(Kind inKind, const char* inExpected) const;

	Kind mKind = Kind::None;
	int mLine = 1;
	double mNumber = 0.0;
	std::string mText;
	std::vector<std::string> mKeys;
	std::vector<Source> mEntries;
	std::shared_ptr<const std::string> mFile;
};

/// The colours that all generators share, by name.
namespace Palette
{
	void	Read(const std::filesystem::path& inFile);
	Color	Find(std::string_view inName);					// a name of the palette or "RRGGBB"; throws when it is neither
}
