/*
 * Collects meshes, skeletons and movements and writes them as one binary glTF file. Weld turns a
 * shape's triangles into indexed parts, one per material; Write passes a part's numbers to
 * Accessor, which appends them to one growing buffer and returns the index by which the JSON
 * refers to them. Entries know each other by such list positions, so order matters: a mesh is
 * added before it is placed, and AddSkeleton comes before AddClip. Everything stays in memory
 * until Save, which builds the materials and writes the file.
 */
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Modeller;

/// <summary>
/// Writes models as glTF 2.0 (.glb), whose x runs the other way. Colours are those of the corners; what glows or can be dyed
/// gets a material of its own.
/// </summary>
public sealed class GlbWriter
{
    private const int Floats = 5126, Shorts = 5123, Bytes = 5121, SignedBytes = 5120;

    // The game finds by these names what takes a character's colours.
    private const string HairMaterial = "Brask/Character/Hair", SkinMaterial = "Brask/Character/Skin", CostumeMaterial = "Brask/Character/CharacterPBS2_Costume";

    /// <summary>
    /// The binary half of the file. Accessor alone writes to it and pads it to a multiple of four
    /// bytes, so Save needs no padding for it.
    /// </summary>
    private readonly MemoryStream data = new();
    /// <summary>
    /// Entries are known by their position, so they are added at the end and none is moved or
    /// removed. The scene shows the nodes whose numbers stand in roots.
    /// </summary>
    private readonly JsonArray views = [], accessors = [], nodes = [], meshes = [], skins = [], animations = [], roots = [];

    public static readonly Color Firelight = new(0.5f, 0.36f, 0.18f);

    /// <summary>The light that glowing faces add to their colour.</summary>
    public Color Emission { get; init; } = Firelight;

    /// <summary>The colours that hair, skin and eyes have before somebody chooses others.</summary>
    public (Color Hair, Color Skin, Color Eye)? Dyes { get; init; }

    /// <summary>All of it is water or lava.</summary>
    public Waves? Waves { get; init; }

    /// <summary>All of it is ground, whose corners say which layers of the map's texture array it shows.</summary>
    public bool IsGround { get; init; }

    /// <summary>Nobody sees it: bodies walk against it.</summary>
    public bool IsUnseen { get; init; }

    /// <summary>
    /// Counts nodes, not meshes: a mesh from AddMesh that was not placed leaves the writer empty.
    /// </summary>
    public bool IsEmpty => nodes.Count == 0;

    /// <param name="crease">Faces that meet at a flatter angle, in degrees, share a smooth edge. With 0 all are flat.</param>
    /// <param name="isPiece">Others join its open edges.</param>
    public void Add(string name, Shape shape, float crease = 0, bool isSkinned = false, bool isPiece = false)
    {
        var node = new JsonObject { ["name"] = name, ["mesh"] = AddMesh(name, shape, crease, isSkinned, isPiece) };
        // Skin 0 is the first skeleton, so a skinned mesh needs a call of AddSkeleton some time
        // before Save.
        if (isSkinned)
            node["skin"] = 0;
        roots.Add(nodes.Count);
        nodes.Add(node);
    }

    /// <summary>Shows a mesh in one more place.</summary>
    public void Place(int mesh, Vector3 place, float turn, float scale)
    {
        place = Mirror(place);
        // Mirroring x reverses turns about the y axis, hence the minus. A quaternion holds the
        // sine and cosine of half the angle: a turn of 90 gives -0.7071 and 0.7071.
        var (sine, cosine) = MathF.SinCos(-turn * Angles.ToRadians / 2);
        roots.Add(nodes.Count);
        nodes.Add(new JsonObject
        {
            ["mesh"] = mesh,
            ["translation"] = new JsonArray(Round(place.X), Round(place.Y), Round(place.Z)),
            ["rotation"] = new JsonArray(0, Round(sine), 0, Round(cosine)),
            ["scale"] = new JsonArray(Round(scale), Round(scale), Round(scale)),
        });

        static double Round(float value) => Math.Round(value, 4);
    }

    /// <summary>Adds a mesh that is seen wherever it is placed; returns its number.</summary>
    public int AddMesh(string name, Shape shape, float crease = 0, bool isSkinned = false, bool isPiece = false)
    {
        var parts = Weld(shape, crease);
        hasCostumes |= parts.Exists(static part => part.Material == 4);
        // The number is taken before AddLevels appends further meshes, so the numbers from two
        // calls need not follow one another.
        var (mesh, number) = (new JsonObject { ["name"] = name, ["primitives"] = new JsonArray([.. parts.Select(part => Write(part, isSkinned))]) }, meshes.Count);
        meshes.Add(mesh);
        // Waves need all their corners.
        if (!IsUnseen && Waves is null)
            AddLevels(mesh, parts, isPiece);
        return number;
    }

    /// <param name="bones">Parents before their children; at rest none is turned.</param>
    public void AddSkeleton(IReadOnlyList<(string Name, int Parent, Vector3 Place)> bones)
    {
        var first = nodes.Count;
        var inverse = new Matrix4x4[bones.Count];
        for (var i = 0; i < bones.Count; i++)
        {
            var (name, parent, place) = bones[i];
            // Bones come with places in the model's space, but a node's translation counts from
            // its parent. With a parent at height 1.0 and a child at 1.4, the child gets 0.4.
            var within = Mirror(parent < 0 ? place : place - bones[parent].Place);
            var node = new JsonObject { ["name"] = name, ["translation"] = new JsonArray(within.X, within.Y, within.Z) };
            // Bones become nodes one after another, so a child's number is known before its node
            // exists.
            var children = Enumerable.Range(0, bones.Count).Where(child => bones[child].Parent == i).Select(child => (JsonNode)(first + child)).ToArray();
            if (children.Length > 0)
                node["children"] = new JsonArray(children);
            if (parent < 0)
                roots.Add(first + i);
            nodes.Add(node);
            // With no turns at rest, undoing a bone's place is a plain shift back. Matrix4x4 keeps
            // the shift in its last row, so its bytes lie as glTF's column-major order expects.
            inverse[i] = Matrix4x4.CreateTranslation(-Mirror(place));
        }
        skins.Add(new JsonObject
        {
            ["joints"] = new JsonArray([.. Enumerable.Range(first, bones.Count).Select(static index => (JsonNode)index)]),
            ["inverseBindMatrices"] = Accessor(inverse, Floats, "MAT4"),
        });
        // AddClip counts its bones from here, so a clip belongs to the skeleton added last before
        // it.
        firstBone = first;
    }

    /// <summary>A movement: turns of bones, and places and scales of the one that carries the body, all at the same times.</summary>
    public void AddClip(
        string name, float[] times, IReadOnlyDictionary<int, Quaternion[]> turns, (int Bone, Vector3[] Places, Vector3[]? Scales) body, bool loops, MotionEvent[] events)
    {
        var (channels, samplers) = (new JsonArray(), new JsonArray());
        // There must be at least one time and they must ascend, since the first and last are
        // written as limits. The tracks share this accessor, so each needs as many keys as there
        // are times.
        var input = Accessor(times, Floats, "SCALAR", (new JsonArray(times[0]), new JsonArray(times[^1])));
        // Mirrored in x, a turn keeps its x and w and reverses y and z. Scales further down have
        // no direction and stay as they are.
        foreach (var (bone, keys) in turns)
            Track(bone, "rotation", Accessor(Array.ConvertAll(keys, static key => new Quaternion(key.X, -key.Y, -key.Z, key.W)), Floats, "VEC4"));
        Track(body.Bone, "translation", Accessor(Array.ConvertAll(body.Places, Mirror), Floats, "VEC3"));
        if (body.Scales is not null)
            Track(body.Bone, "scale", Accessor(body.Scales, Floats, "VEC3"));
        var extras = new JsonObject { ["Loops"] = loops, ["Events"] = JsonSerializer.SerializeToNode(events) };
        animations.Add(new JsonObject { ["name"] = name, ["channels"] = channels, ["samplers"] = samplers, ["extras"] = extras });

        // Channel and sampler are added as a pair: samplers.Count, read before the sampler goes
        // in, is the number it will get.
        void Track(int bone, string path, int output)
        {
            channels.Add(new JsonObject
            {
                ["sampler"] = samplers.Count,
                ["target"] = new JsonObject { ["node"] = firstBone + bone, ["path"] = path },
            });
            samplers.Add(new JsonObject { ["input"] = input, ["output"] = output });
        }
    }

    /// <summary>
    /// The lists become children of the file's JSON tree here, and a JSON node can have only one
    /// parent, so a writer is saved once. An existing file is replaced.
    /// </summary>
    public void Save(string path)
    {
        var file = new JsonObject
        {
            ["asset"] = new JsonObject { ["version"] = "2.0" },
            ["extensionsUsed"] = new JsonArray("KHR_mesh_quantization"),
            ["extensionsRequired"] = new JsonArray("KHR_mesh_quantization"),
            ["scene"] = 0,
            ["scenes"] = new JsonArray(new JsonObject { ["nodes"] = roots }),
            ["nodes"] = nodes,
            ["materials"] = Materials(),
            ["buffers"] = new JsonArray(new JsonObject { ["byteLength"] = data.Length }),
            ["bufferViews"] = views,
            ["accessors"] = accessors,
        };
        // The format has no empty lists.
        foreach (var (name, list) in ((string, JsonArray)[])[("meshes", meshes), ("skins", skins), ("animations", animations)])
        {
            if (list.Count > 0)
                file[name] = list;
        }

        var json = file.ToJsonString();
        // The serializer escapes what is not ASCII, so there are as many bytes as characters.
        // Chunks end on a multiple of four: 101 characters are filled up with spaces to 104.
        var text = System.Text.Encoding.ASCII.GetBytes(json.PadRight((json.Length + 3) & ~3));
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var writer = new BinaryWriter(File.Create(path));
        writer.Write(0x46546C67);
        writer.Write(2);
        // A header of 12 bytes, then two chunks with 8 bytes each for length and type. With 104
        // bytes of text and 200 of data that makes 332.
        writer.Write((int)(12 + 8 + text.Length + 8 + data.Length));
        writer.Write(text.Length);
        writer.Write(0x4E4F534A);
        writer.Write(text);
        writer.Write((int)data.Length);
        writer.Write(0x004E4942);
        writer.Write(data.ToArray());
    }

    private int firstBone;
    private bool hasCostumes;

    /// <summary>The levels of detail are meshes of their own that no node shows.</summary>
    private void AddLevels(JsonObject mesh, List<Welded> parts, bool isPiece)
    {
        // Hair is a thin layer: a little lower, and the skull would show through.
        var sinking = parts.TrueForAll(static part => part.Corners[0].Dye == Dye.Hair) ? 3 : 1;
        var levels = new JsonArray();
        foreach (var level in Coarsening.Of(parts, isPiece))
        {
            var primitives = new JsonArray();
            foreach (var (i, indices) in level.Indices.Index())
            {
                // A part can vanish at a coarse level, and glTF allows no accessor without
                // entries. Skipping it leaves i in step with the primitives of the full mesh.
                if (indices.Length == 0)
                    continue;

                // The copy keeps the attribute numbers, so a level shares the corners of the full
                // mesh and adds just its own indices. It must be a clone, since a JSON node cannot
                // stand in two trees.
                var primitive = mesh["primitives"]![i]!.DeepClone();
                primitive["indices"] = Accessor(indices, Shorts, "SCALAR");
                primitives.Add(primitive);
            }
            // Read before the level is added, meshes.Count is the number it will get. The name
            // counts this entry already, so it starts at _LOD1.
            levels.Add(new JsonObject { ["Mesh"] = meshes.Count, ["Error"] = level.Error * sinking });
            meshes.Add(new JsonObject { ["name"] = $"{mesh["name"]}_LOD{levels.Count}", ["primitives"] = primitives });
        }
        if (levels.Count > 0)
            mesh["extras"] = new JsonObject { ["Levels"] = levels };
    }

    /// <summary>Costumes are undyed wool, until their item gives them its colours.</summary>
    private JsonArray Materials()
    {
        // Primitives name their material by its position here, so the order must match MaterialOf:
        // 0 for the main one, 1 glow, 2 hair, 3 skin, 4 costume. Waves go before IsGround.
        var materials = new JsonArray(
            Waves?.ToMaterial() ?? (IsGround ? new JsonObject { ["name"] = "Ground", ["extras"] = new JsonObject { ["Shading"] = nameof(Shading.Layered) } } : new JsonObject { ["name"] = "Painted" }),
            new JsonObject { ["name"] = "Glow", ["emissiveFactor"] = Array(Emission) });
        if (Dyes is var (hair, skin, eye))
        {
            materials.Add(new JsonObject { ["name"] = HairMaterial, ["pbrMetallicRoughness"] = new JsonObject { ["baseColorFactor"] = Array(hair, 1) } });
            materials.Add(new JsonObject { ["name"] = SkinMaterial, ["extras"] = new JsonObject { ["Color1"] = Array(skin), ["Color2"] = Array(eye) } });
        }
        // Costumes get position 4 only behind the hair and skin materials, so a model with
        // costumes needs Dyes as well. The flag is complete once the last mesh is added, which is
        // why Save asks for the materials.
        if (hasCostumes)
        {
            var values = new JsonObject { ["MaskColorA"] = Array(Look.Hex("E8E0D0"), 1), ["MaskColorB"] = Array(Look.Hex("F6F2E8"), 1), ["MaskColorC"] = Array(Look.Hex("D8BC78"), 1), ["MaskColorD"] = Array(Look.Hex("86705E"), 1) };
            materials.Add(new JsonObject { ["name"] = CostumeMaterial, ["extras"] = new JsonObject { ["Shading"] = nameof(Shading.Dyed), ["Values"] = values } });
        }
        return materials;

        static JsonArray Array(Color color, params ReadOnlySpan<float> more) => [color.R, color.G, color.B, .. more];
    }

    /// <summary>
    /// A dye decides before the glow: a dyed corner that glows still goes to the material of its
    /// dye. Dyes from Cloth upwards share one material, and Write tells them apart by a texture
    /// coordinate.
    /// </summary>
    private static int MaterialOf(Corner corner) => corner.Dye switch
    {
        Dye.Hair => 2,
        Dye.Skin or Dye.Eye => 3,
        >= Dye.Cloth => 4,
        _ => corner.Glow ? 1 : 0,
    };

    /// <summary>A part for each material that the shape has.</summary>
    /// <param name="crease">As in <see cref="Add"/>.</param>
    public static List<Welded> Weld(Shape shape, float crease) =>
        [.. Enumerable.Range(0, 5).Select(material => Weld(shape, material, MathF.Cos(crease * Angles.ToRadians))).Where(static part => part.Indices.Count > 0)];

    /// <summary>Joins corners that look alike, with normals from the faces around them.</summary>
    private static Welded Weld(Shape shape, int material, float crease)
    {
        var corners = shape.Corners;
        var faces = new Vector3[corners.Count / 3];
        // Holds the faces around each point from the whole shape, not just from this material, so
        // that shading runs on smoothly where two materials meet.
        var around = new Dictionary<(int, int, int), List<int>>();
        for (var face = 0; face < faces.Length; face++)
        {
            var (a, b, c) = (corners[face * 3].Position, corners[face * 3 + 1].Position, corners[face * 3 + 2].Position);
            // The product is as long as twice the face's area, so large faces weigh more in
            // NormalOf. It takes c before b because mirroring x reverses the winding: in the file
            // the same order of corners is counter-clockwise from outside, and the indices need no
            // swapping.
            faces[face] = Vector3.Cross(c - a, b - a);
            foreach (var point in (Vector3[])[a, b, c])
            {
                if (!around.TryGetValue(Key(point), out var list))
                    around.Add(Key(point), list = []);
                list.Add(face);
            }
        }

        var welded = new Welded(material);
        // Corners that agree in all of this become one. Glow is left out, as it already parts
        // materials 0 and 1 and the dyed ones ignore it.
        var known = new Dictionary<(Vector3, Vector3, uint, Pull, Dye, Vector2), int>();
        for (var i = 0; i < corners.Count; i++)
        {
            var corner = corners[i];
            // Corners are chosen one by one, so the three of a face must have the same material,
            // or the indices would no longer come in threes.
            if (MaterialOf(corner) != material)
                continue;

            // By now crease is a cosine: 0 degrees gives 1 and leaves the normals zero, which
            // Write takes as flat, while 60 degrees gives about 0.5.
            var normal = crease < 1 ? NormalOf(faces[i / 3], around[Key(corner.Position)]) : default;
            var key = (corner.Position, normal, corner.Color.ToRgba32(), corner.Pull, corner.Dye, corner.Layers);
            if (!known.TryGetValue(key, out var index))
            {
                known.Add(key, index = welded.Corners.Count);
                welded.Corners.Add(corner);
                welded.Normals.Add(normal);
            }
            welded.Indices.Add((ushort)index);
        }
        // With 65535 corners the highest index is 65534; glTF forbids 65535 itself. With more, the
        // casts above may have wrapped round, so the part is refused.
        return known.Count <= ushort.MaxValue ? welded : throw new InvalidOperationException("too many corners for one part");

        // Adds up the faces within the crease angle of this one; a greater cosine is a smaller
        // angle. Rounding lets corners with almost equal normals share a key.
        Vector3 NormalOf(Vector3 own, List<int> neighbours)
        {
            var sum = Vector3.Zero;
            foreach (var face in neighbours)
            {
                if (Vector3.Dot(Vector3.Normalize(faces[face]), Vector3.Normalize(own)) >= crease)
                    sum += faces[face];
            }
            sum = Vector3.Normalize(sum);
            return new(MathF.Round(sum.X, 3), MathF.Round(sum.Y, 3), MathF.Round(sum.Z, 3));
        }

        // Points are matched on a grid of 1/2000, since floats for the same point may differ in
        // their last digits: 1.0001 and 1.0 both give 2000.
        static (int, int, int) Key(Vector3 point) => ((int)MathF.Round(point.X * 2000), (int)MathF.Round(point.Y * 2000), (int)MathF.Round(point.Z * 2000));
    }

    private JsonObject Write(Welded mesh, bool isSkinned)
    {
        var material = mesh.Material;
        var positions = mesh.Corners.ConvertAll(static corner => Mirror(corner.Position)).ToArray();
        // glTF demands these limits for positions. Aggregate needs at least one corner, and Weld
        // passes on no empty part.
        var (min, max) = (positions.Aggregate(Vector3.Min), positions.Aggregate(Vector3.Max));
        var attributes = new JsonObject
        {
            ["POSITION"] = Accessor(positions, Floats, "VEC3", (new JsonArray(min.X, min.Y, min.Z), new JsonArray(max.X, max.Y, max.Z))),
            ["COLOR_0"] = Accessor(mesh.Corners.ConvertAll(static corner => corner.Color.ToRgba32()).ToArray(), Bytes, "VEC4", isFraction: true),
        };
        // The crease holds for a whole shape, so a first normal of zero means that they all are.
        // Without normals, readers of glTF shade flat. Signed bytes are allowed here by the
        // quantization extension that Save names.
        if (mesh.Normals[0] != Vector3.Zero)
            attributes["NORMAL"] = Accessor(mesh.Normals.ConvertAll(ToBytes).ToArray(), SignedBytes, "VEC3", isFraction: true, stride: 4);
        // (1, 0) marks skin and (0, 1) an eye, matching Color1 and Color2 in Materials. The cases
        // below set the same attribute, so the last that applies wins.
        if (material == 3)
            attributes["TEXCOORD_0"] = Accessor(mesh.Corners.ConvertAll(static corner => corner.Dye == Dye.Skin ? Vector2.UnitX : Vector2.UnitY).ToArray(), Floats, "VEC2");
        if (mesh.Corners.Exists(static corner => corner.Layers != default))
            attributes["TEXCOORD_0"] = Accessor(mesh.Corners.ConvertAll(static corner => corner.Layers).ToArray(), Floats, "VEC2");
        if (material == 4)
            attributes["TEXCOORD_0"] = Accessor(mesh.Corners.ConvertAll(static corner => new Vector2(corner.Dye - Dye.Cloth + 1, 0)).ToArray(), Floats, "VEC2");
        if (isSkinned)
        {
            // Packed into four bytes, lowest first: bones 3 and 5 give 3, 5, 0, 0. Bone numbers
            // must therefore stay below 256.
            attributes["JOINTS_0"] = Accessor(mesh.Corners.ConvertAll(static corner => corner.Pull.Bone | corner.Pull.Other << 8).ToArray(), Bytes, "VEC4");
            attributes["WEIGHTS_0"] = Accessor(mesh.Corners.ConvertAll(static corner =>
            {
                // Share belongs to the other bone. The first weight is the rest, so the sum is
                // exactly 255: a share of 0.25 gives 64 and leaves 191.
                var share = (int)MathF.Round(corner.Pull.Share * 255);
                return 255 - share | share << 8;
            }).ToArray(), Bytes, "VEC4", isFraction: true);
        }
        return new JsonObject
        {
            ["attributes"] = attributes,
            ["indices"] = Accessor(mesh.Indices.ToArray(), Shorts, "SCALAR"),
            ["material"] = material,
        };
    }

    private int Accessor<T>(T[] items, int type, string form, (JsonArray Min, JsonArray Max)? limits = null, bool isFraction = false, int? stride = null) where T : unmanaged
    {
        // Items are written just as they lie in memory, so their type must hold the components in
        // the file's order and without gaps.
        var bytes = MemoryMarshal.AsBytes(items.AsSpan());
        var view = new JsonObject { ["buffer"] = 0, ["byteOffset"] = data.Length, ["byteLength"] = bytes.Length };
        // Normals have three bytes but come in ints of four; the stride makes the reader step over
        // the fourth.
        if (stride is not null)
            view["byteStride"] = stride;
        views.Add(view);
        data.Write(bytes);
        // Lets the next view start on a multiple of four. Three indices take 6 bytes and get 2
        // zeros, which byteLength does not count.
        while (data.Length % 4 != 0)
            data.WriteByte(0);
        var accessor = new JsonObject { ["bufferView"] = views.Count - 1, ["componentType"] = type, ["count"] = items.Length, ["type"] = form };
        if (isFraction)
            accessor["normalized"] = true;
        if (limits is { } found)
            (accessor["min"], accessor["max"]) = (found.Min, found.Max);
        accessors.Add(accessor);
        return accessors.Count - 1;
    }

    /// <summary>A hundredth is exact enough for light.</summary>
    private static int ToBytes(Vector3 normal)
    {
        var (x, y, z) = ((int)MathF.Round(-normal.X * 127), (int)MathF.Round(normal.Y * 127), (int)MathF.Round(normal.Z * 127));
        // The mask keeps the low byte; otherwise the sign bits of a negative number would run over
        // its neighbours. -127 becomes 129, which reads as -127 again in a signed byte.
        return x & 255 | (y & 255) << 8 | (z & 255) << 16;
    }

    /// <summary>
    /// Positions and the places of bones pass through here once. Turns and normals are reversed
    /// where they are written, in Place, AddClip and ToBytes.
    /// </summary>
    private static Vector3 Mirror(Vector3 value) => value with { X = -value.X };
}

/// <summary>The corners and triangles of one material.</summary>
public sealed class Welded(int material)
{
    public int Material => material;
    public List<Corner> Corners { get; } = [];
    /// <summary>
    /// Runs parallel to Corners: one normal for each, at the same index.
    /// </summary>
    public List<Vector3> Normals { get; } = [];
    public List<ushort> Indices { get; } = [];
}
