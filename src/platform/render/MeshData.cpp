/*
 * Writes a mesh as a flat run of bytes and reads it back. One walk through the parts serves both
 * ways: it hands each part to a writer that appends or to a reader that moves forward, so both
 * keep the same order. Reading then checks what the parts claim about each other and throws at the
 * first mismatch, so a caller gets a whole mesh or none.
 */
#include "platform/render/MeshData.h"

#include <cstring>
#include <stdexcept>

static constexpr char cMark[8] = {'M', 'E', 'S', 'H', ' ', '0', '1', '\n'};

namespace
{
	struct Writer
	{
		std::vector<uint8_t> mBytes;

		void Raw(const void* inData, size_t inSize)
		{
			const auto* bytes = static_cast<const uint8_t*>(inData);
			mBytes.insert(mBytes.end(), bytes, bytes + inSize);
		}
		void Item(const std::string& inText)
		{
			Count(inText.size());
			Raw(inText.data(), inText.size());
		}
		void Item(const MeshData::Section& inSection)
		{
			Item(inSection.mName);
			Raw(&inSection.mFirstIndex, 4);
			Raw(&inSection.mIndexCount, 4);
		}
		void Item(const MeshData::BlendShape& inShape)
		{
			Item(inShape.mName);
			List(inShape.mMoves);
			List(inShape.mNormalMoves);
		}
		// Plain types go in as they lie in memory, byte order included, so changing the fields of
		// Vertex changes the format. Sections and blend shapes hold strings or lists and need the
		// overloads above.
		template <class T> requires std::is_trivially_copyable_v<T>
		void Item(const T& inItem)									{ Raw(&inItem, sizeof(T)); }
		void Count(size_t inCount)									{ const auto count = static_cast<uint32_t>(inCount); Raw(&count, 4); }
		template <class T>
		void List(const std::vector<T>& inList)
		{
			Count(inList.size());
			for (const T& item : inList)
				Item(item);
		}
	};

	struct Reader
	{
		const std::vector<uint8_t>& mBytes;
		size_t mAt = 0;

		void Raw(void* outData, size_t inSize)
		{
			// mAt never passes the end, so this subtraction can't wrap; adding inSize to mAt
			// could.
			if (inSize > mBytes.size() - mAt)
				throw std::runtime_error("mesh ends too early");
			std::memcpy(outData, mBytes.data() + mAt, inSize);
			mAt += inSize;
		}
		uint32_t Count()
		{
			uint32_t count;
			Raw(&count, 4);
			// Tested before a list is resized: with 20 bytes left, a count of 1000 stops here. A
			// count of 20 vertices passes, and Raw throws when the bytes run out.
			if (count > mBytes.size() - mAt)						// each entry has a byte at least
				throw std::runtime_error("mesh names more entries than it has");
			return count;
		}
		void Item(std::string& outText)
		{
			outText.resize(Count());
			Raw(outText.data(), outText.size());
		}
		void Item(MeshData::Section& outSection)
		{
			Item(outSection.mName);
			Raw(&outSection.mFirstIndex, 4);
			Raw(&outSection.mIndexCount, 4);
		}
		void Item(MeshData::BlendShape& outShape)
		{
			Item(outShape.mName);
			List(outShape.mMoves);
			List(outShape.mNormalMoves);
		}
		template <class T> requires std::is_trivially_copyable_v<T>
		void Item(T& outItem)										{ Raw(&outItem, sizeof(T)); }
		template <class T>
		void List(std::vector<T>& outList)
		{
			outList.resize(Count());
			for (T& item : outList)
				Item(item);
		}
	};

	/// The one order of all parts, for writing and reading.
	template <class Stream, class Mesh>
	void Walk(Stream& ioStream, Mesh& ioMesh)
	{
		// Each list carries its own count, and nothing marks where a part begins. A part that is
		// added, dropped or moved here makes bytes already written unreadable.
		ioStream.Item(ioMesh.mName);
		ioStream.List(ioMesh.mVertices);
		ioStream.List(ioMesh.mIndices);
		ioStream.List(ioMesh.mSections);
		ioStream.List(ioMesh.mCoarseIndices);
		ioStream.List(ioMesh.mCoarseSections);
		ioStream.List(ioMesh.mBoneNames);
		ioStream.List(ioMesh.mBoneRest);
		ioStream.List(ioMesh.mBlendShapes);
	}

	void Check(bool inGood, const char* inMessage)
	{
		if (!inGood)
			throw std::runtime_error(inMessage);
	}

	void CheckTriangles(const std::vector<uint32_t>& inIndices, const std::vector<MeshData::Section>& inSections, size_t inVertices)
	{
		for (const uint32_t index : inIndices)
			Check(index < inVertices, "mesh has a triangle with a vertex that doesn't exist");
		// Summed in 64 bits: in 32 bits, 4294967295 + 2 would wrap to 1 and pass.
		for (const auto& section : inSections)
			Check(uint64_t{section.mFirstIndex} + section.mIndexCount <= inIndices.size(), "mesh has a section past its triangles");
	}
}

Bounds MeshData::BoundsOfVertices() const
{
	Bounds bounds;
	for (const Vertex& vertex : mVertices)
		bounds.Add(vertex.mPosition);
	return bounds;
}

std::vector<uint8_t> MeshData::ToBytes() const
{
	Writer writer;
	writer.Raw(cMark, sizeof(cMark));
	Walk(writer, *this);
	return std::move(writer.mBytes);
}

MeshData MeshData::FromBytes(const std::vector<uint8_t>& inBytes)
{
	// The length is tested first, so memcmp never reads past short input.
	Check(inBytes.size() >= sizeof(cMark) && std::memcmp(inBytes.data(), cMark, sizeof(cMark)) == 0, "not a mesh");
	Reader reader{inBytes, sizeof(cMark)};
	MeshData mesh;
	Walk(reader, mesh);

	CheckTriangles(mesh.mIndices, mesh.mSections, mesh.mVertices.size());
	CheckTriangles(mesh.mCoarseIndices, mesh.mCoarseSections, mesh.mVertices.size());
	Check(mesh.mBoneRest.size() == mesh.mBoneNames.size(), "mesh needs a rest position for each bone");
	for (const BlendShape& shape : mesh.mBlendShapes)
		Check(shape.mMoves.size() == mesh.mVertices.size() && shape.mNormalMoves.size() == mesh.mVertices.size(),
			  "blend shape needs one move for each vertex");
	// A still mesh counts as having one bone, so its unused zeros pass. With 3 bones, 0 to 2 are
	// allowed, and slots of weight 0 are held to that as well.
	for (const Vertex& vertex : mesh.mVertices)
		for (const uint8_t bone : vertex.mBones)
			Check(bone < std::max<size_t>(mesh.mBoneNames.size(), 1), "mesh has a vertex on a bone that doesn't exist");
	return mesh;
}
