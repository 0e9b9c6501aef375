/*
 * Turns a glTF file into a ModelData, mirrored into the engine's space. Both Read methods end in
 * Convert, which first numbers the nodes depth-first; that number is the bone index that skeleton,
 * parts, skins and clips share, so it must be settled before the rest is read. Materials come
 * next, since meshes look them up by their number in the file, then parts and clips. Positions,
 * normals, rotations and skin matrices pass through the Mirror methods, while scales and the order
 * of triangle corners stay as the file has them.
 */
using System.Numerics;
using System.Text.Json;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace Engine;

/// <summary>
/// Reads glTF 2.0 files (.glb, or .gltf with its files beside it). Such models look along +z with +x to their left;
/// here +x is right, so everything is mirrored in x on the way in. The extras of an animation may hold "Loops" and "Events",
/// those of a material its tints "Color1" and "Color2", see <see cref="Shading.Tinted"/>, and those of a mesh its levels of
/// detail: each the number of another "Mesh" and its "Error" in metres.
/// </summary>
public static class ModelFile
{
    /// <summary>Tests check all models of the game against the format; doing so at each load takes longer than reading them.</summary>
    private static readonly ReadSettings Unchecked = new() { Validation = ValidationMode.Skip };

    /// <summary>
    /// Only .glb, in upper or lower case, is read as a stream; the rest is loaded by path, because
    /// a .gltf may name buffers and images that are found relative to it.
    /// </summary>
    public static ModelData Read(string path)
    {
        using var stream = File.OpenRead(path);
        return Path.GetExtension(path).Equals(".glb", StringComparison.OrdinalIgnoreCase)
            ? Read(stream, Path.GetFileNameWithoutExtension(path))
            : Convert(ModelRoot.Load(path, Unchecked), Path.GetFileNameWithoutExtension(path));
    }

    public static ModelData Read(Stream glb, string name) => Convert(ModelRoot.ReadGLB(glb, Unchecked), name);

    private static ModelData Convert(ModelRoot file, string name)
    {
        var nodes = new List<Node>();
        var indices = new Dictionary<Node, int>();
        // Without a default scene, the nodes that have no parent serve as roots. Nodes that no
        // root leads to get no number, and so no bone and no part.
        foreach (var root in file.DefaultScene?.VisualChildren ?? file.LogicalNodes.Where(node => node.VisualParent is null))
            Collect(root, nodes, indices);

        // Collect lists a parent before its children, so the lookup finds a smaller number than
        // the node's own. SkeletonData.Place relies on that order when it multiplies by the
        // parent's place.
        var skeleton = new SkeletonData([.. nodes.Select(node => new Bone(
            node.Name ?? $"node {node.LogicalIndex}",
            node.VisualParent is { } parent ? indices[parent] : -1,
            PoseOf(node)))]);
        // Kept in the file's order, so that a primitive's LogicalIndex picks its material here.
        // Meshes that use the same one share the object.
        var materials = file.LogicalMaterials.Select(ReadMaterial).ToArray();
        // Many nodes may show the same mesh: a wood is a few trees in many places.
        var shapes = new Dictionary<SharpGLTF.Schema2.Mesh, (Mesh, Material[])>();
        return new ModelData
        {
            Name = name,
            Skeleton = skeleton,
            Parts = [.. nodes.Where(node => node.Mesh is not null).Select(node => ReadPart(node, indices, materials, shapes))],
            Clips = [.. file.LogicalAnimations.Select(clip => ReadClip(clip, skeleton, indices))],
        };
    }

    /// <summary>
    /// The number is the count before the node is added, and it is taken before going down: a root
    /// with two childless children gives 0, 1, 2.
    /// </summary>
    private static void Collect(Node node, List<Node> nodes, Dictionary<Node, int> indices)
    {
        indices[node] = nodes.Count;
        nodes.Add(node);
        foreach (var child in node.VisualChildren)
            Collect(child, nodes, indices);
    }

    private static ModelPart ReadPart(
        Node node, Dictionary<Node, int> indices, Material[] all, Dictionary<SharpGLTF.Schema2.Mesh, (Mesh, Material[])> shapes)
    {
        // The first node that shows a mesh has it read; later ones get the same Mesh and material
        // array. Bone and skin belong to the node and are worked out anew for each part.
        if (!shapes.TryGetValue(node.Mesh, out var shape))
            shapes.Add(node.Mesh, shape = ReadMesh(node, all));

        var (mesh, materials) = shape;
        return new ModelPart(node.Name ?? mesh.Name, mesh, materials, indices[node], node.Skin is null ? null : ReadSkin(node, indices));
    }

    private static (Mesh, Material[]) ReadMesh(Node node, Material[] all)
    {
        var vertices = new List<MeshVertex>();
        var triangles = new List<int>();
        var parts = new List<MeshPart>();
        var materials = new List<Material>();
        foreach (var primitive in node.Mesh.Primitives)
        {
            // Primitives count their vertices from zero, but here they share one array, so their
            // indices are shifted by what is already there: after a primitive of 100 vertices,
            // index 3 of the next becomes 103.
            var first = vertices.Count;
            var firstIndex = triangles.Count;
            ReadVertices(primitive, vertices);
            foreach (var (a, b, c) in primitive.GetTriangleIndices())
                triangles.AddRange([first + a, first + b, first + c]);
            // The material number is the place in this mesh's own list, which gets one entry per
            // primitive, not the number in the file.
            parts.Add(new MeshPart(firstIndex, triangles.Count - firstIndex, materials.Count));
            materials.Add(primitive.Material is { } material ? all[material.LogicalIndex] : new Material());
        }
        // Without normals a surface is faceted, says the format.
        var isFaceted = node.Mesh.Primitives.All(static primitive => primitive.GetVertexAccessor("NORMAL") is null);
        // Normals are worked out only if no primitive has them. In a mesh where some do, the
        // others keep the upward normal that ReadVertices gave them.
        var corners = vertices.ToArray();
        if (isFaceted)
            FindNormals(corners, triangles);
        var mesh = new Mesh(corners, [.. triangles], [.. parts], node.Skin is not null)
        {
            Name = node.Mesh.Name ?? node.Name ?? "",
            IsFaceted = isFaceted,
            Levels = ReadLevels(node.Mesh, parts, triangles.Count),
        };
        return (mesh, [.. materials]);
    }

    /// <summary>Meshes of their own, whose primitives share the vertices of this one's.</summary>
    private static MeshLevel[] ReadLevels(SharpGLTF.Schema2.Mesh source, List<MeshPart> parts, int indexCount)
    {
        var levels = new List<MeshLevel>();
        foreach (var level in source.Extras?["Levels"]?.AsArray() ?? [])
        {
            // "Mesh" counts through the meshes of the whole file, and "Error" is read further
            // down; a level that lacks either throws.
            var coarse = source.LogicalParent.LogicalMeshes[level!["Mesh"]!.GetValue<int>()];
            var (indices, coarseParts, first) = (new List<int>(), new List<MeshPart>(), 0);
            // Goes through the primitives of the fine mesh, not the coarse one, so that a level
            // has as many parts as the mesh, in the same order, and `first` grows just as the
            // vertices did in ReadMesh.
            foreach (var (i, primitive) in source.Primitives.Index())
            {
                var start = indices.Count;
                var positions = primitive.GetVertexAccessor("POSITION");
                // Primitives belong together when they use the very same position accessor. Where
                // the coarse mesh has no partner, the part stays empty, with an index count of 0.
                foreach (var (a, b, c) in coarse.Primitives.FirstOrDefault(other => other.GetVertexAccessor("POSITION") == positions)?.GetTriangleIndices() ?? [])
                    indices.AddRange([first + a, first + b, first + c]);
                // FirstIndex counts as if all indices lay in one row: with 300 in the mesh and 90
                // in the first level, the first level starts at 300 and the second at 390. The
                // level's own Indices array still begins at zero.
                coarseParts.Add(new(indexCount + start, indices.Count - start, parts[i].Material));
                first += positions.Count;
            }
            levels.Add(new(level["Error"]!.GetValue<float>(), [.. indices], [.. coarseParts]));
            indexCount += indices.Count;
        }
        return [.. levels];
    }

    /// <summary>Which way is out at each corner, for its shadow.</summary>
    private static void FindNormals(MeshVertex[] corners, List<int> triangles)
    {
        var normals = new Vector3[corners.Length];
        for (var i = 0; i < triangles.Count; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            // The third corner comes first in the product because mirroring in x turned the
            // triangles round. The length is twice the area, so large triangles sway a shared
            // corner more than small ones.
            var front = Vector3.Cross(corners[c].Position - corners[a].Position, corners[b].Position - corners[a].Position);
            normals[a] += front;
            normals[b] += front;
            normals[c] += front;
        }
        // A corner with no triangle, or whose triangles cancel out, has a zero sum; normalizing
        // that would give NaN, so it points up.
        for (var i = 0; i < corners.Length; i++)
            corners[i].Normal = normals[i].LengthSquared() > 0 ? Vector3.Normalize(normals[i]) : Vector3.UnitY;
    }

    /// <summary>
    /// Appends to the list, so the caller must note its length beforehand. Only positions are
    /// required.
    /// </summary>
    private static void ReadVertices(MeshPrimitive primitive, List<MeshVertex> vertices)
    {
        var positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        var normals = primitive.GetVertexAccessor("NORMAL")?.AsVector3Array();
        var uvs = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        var colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
        var bones = primitive.GetVertexAccessor("JOINTS_0")?.AsVector4Array();
        var weights = primitive.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array();
        for (var i = 0; i < positions.Count; i++)
        {
            // What the file leaves out gets a neutral value: white, and a weight of 255 in the
            // lowest byte, which ties the vertex wholly to bone 0.
            vertices.Add(new MeshVertex
            {
                Position = Mirror(positions[i]),
                Normal = normals is null ? Vector3.UnitY : Mirror(normals[i]),
                Uv = uvs?[i] ?? Vector2.Zero,
                Color = colors is null ? uint.MaxValue : Bytes(colors[i] * 255f),
                Bones = bones is null ? 0 : Bytes(bones[i]),
                Weights = weights is null ? 255 : Weigh(weights[i]),
            });
        }
    }

    /// <summary>
    /// The vertices number bones by their order in the skin, so both arrays keep that order, and
    /// `bones` leads from there to the skeleton. A joint outside the collected nodes makes the
    /// lookup throw.
    /// </summary>
    private static SkinData ReadSkin(Node node, Dictionary<Node, int> indices)
    {
        var count = node.Skin.JointsCount;
        if (count > SkinData.MaxBones)
            throw new InvalidDataException($"{node.Name}: {count} bones, and one part can have {SkinData.MaxBones}");

        var bones = new int[count];
        var fromRest = new Matrix4x4[count];
        for (var i = 0; i < count; i++)
        {
            var (joint, inverse) = node.Skin.GetJoint(i);
            bones[i] = indices[joint];
            fromRest[i] = Mirror(inverse);
        }
        return new SkinData(bones, fromRest);
    }

    private static ClipData ReadClip(Animation clip, SkeletonData skeleton, Dictionary<Node, int> indices)
    {
        var tracks = new List<ClipTrack>();
        // The file has a channel for each of position, rotation and scale; grouping by node brings
        // them together in one track per bone.
        foreach (var bone in clip.Channels.Where(channel => channel.TargetNode is not null).GroupBy(channel => channel.TargetNode))
        {
            // The clip may move nodes that were not collected; without a bone they are skipped.
            if (!indices.TryGetValue(bone.Key, out var index))
                continue;

            // What the clip does not animate has no sampler, and Keys turns that into empty
            // arrays.
            var positions = Keys(bone.Select(channel => channel.GetTranslationSampler()).FirstOrDefault(sampler => sampler is not null));
            var rotations = Keys(bone.Select(channel => channel.GetRotationSampler()).FirstOrDefault(sampler => sampler is not null));
            var scales = Keys(bone.Select(channel => channel.GetScaleSampler()).FirstOrDefault(sampler => sampler is not null));
            tracks.Add(new ClipTrack
            {
                Bone = index,
                BoneName = skeleton.Bones[index].Name,
                PositionTimes = [.. positions.Select(key => key.Time)],
                Positions = [.. positions.Select(key => Mirror(key.Value))],
                RotationTimes = [.. rotations.Select(key => key.Time)],
                Rotations = [.. rotations.Select(key => Mirror(key.Value))],
                ScaleTimes = [.. scales.Select(key => key.Time)],
                Scales = [.. scales.Select(key => key.Value)],
            });
        }
        return new ClipData(clip.Name ?? $"clip {clip.LogicalIndex}", clip.Duration, [.. tracks])
        {
            Loops = (bool?)clip.Extras?["Loops"] ?? false,
            Events = clip.Extras?["Events"]?.Deserialize<MotionEvent[]>() ?? [],
        };
    }

    /// <summary>Curved keys are laid down as straight ones, thirty a second.</summary>
    private static (float Time, T Value)[] Keys<T>(IAnimationSampler<T>? sampler)
    {
        if (sampler is null)
            return [];
        if (sampler.InterpolationMode != AnimationInterpolationMode.CUBICSPLINE)
            return [.. sampler.GetLinearKeys()];

        var curve = sampler.CreateCurveSampler();
        var times = sampler.GetCubicKeys().Select(key => key.Key).ToArray();
        // One more than the steps, so that both ends are included. Keys from 0 to 0.25 s make 7.5
        // steps, rounded up to 8, hence 9 samples; the last would fall at 0.267 and is held at
        // 0.25.
        var count = (int)MathF.Ceiling((times[^1] - times[0]) * 30) + 1;
        return [.. Enumerable.Range(0, count).Select(i => MathF.Min(times[0] + i / 30f, times[^1])).Select(time => (time, curve.GetPoint(time)))];
    }

    private static Material ReadMaterial(SharpGLTF.Schema2.Material source)
    {
        var color = source.FindChannel("BaseColor");
        var image = color?.Texture?.PrimaryImage;
        var material = new Material
        {
            Name = source.Name ?? "",
            Shading = source.Unlit ? Shading.Unlit : Shading.Lit,
            DoubleSided = source.DoubleSided,
            Blending = source.Alpha switch
            {
                AlphaMode.MASK => Blending.Cutout,
                AlphaMode.BLEND => Blending.Transparent,
                _ => Blending.Opaque,
            },
        };
        if (color is { } channel)
            material.Set("Color", channel.Color);
        if (source.FindChannel("Emissive") is { } glow)
            material.Set("Emission", glow.Color);
        // A tint counts only with exactly three numbers. Either one is enough to switch the
        // shading to Tinted.
        foreach (var tint in (ReadOnlySpan<string>)["Color1", "Color2"])
        {
            if (source.Extras?[tint]?.Deserialize<float[]>() is [var red, var green, var blue])
            {
                material.Shading = Shading.Tinted;
                material.Set(tint, new Color(red, green, blue));
            }
        }
        // Comes after the tints, so that a shading named outright wins over Tinted and Unlit. An
        // unknown name throws.
        if (source.Extras?["Shading"]?.GetValue<string>() is { } shading)
            material.Shading = Enum.Parse<Shading>(shading);
        // Each value must be an array of one number, or of at least four; two or three throw in
        // ReadValue.
        foreach (var (name, value) in source.Extras?["Values"]?.AsObject() ?? [])
            material.Set(name, ReadValue(value.Deserialize<float[]>()!));
        if (image is not null)
        {
            using var stream = image.Content.Open();
            material.Texture = Texture.Read(stream, repeat: true, distant: true);
        }
        return material;
    }

    /// <summary>A single number fills all four.</summary>
    private static Vector4 ReadValue(float[] numbers) => numbers is [var all] ? new(all) : new(numbers);

    private static BonePose PoseOf(Node node)
    {
        var place = node.LocalTransform.GetDecomposed();
        return new(Mirror(place.Translation), Mirror(place.Rotation), place.Scale);
    }

    private static Vector3 Mirror(Vector3 value) => value with { X = -value.X };

    /// <summary>
    /// A mirrored turn keeps its axis along x but runs the other way about y and z: a quarter turn
    /// about y that took +z to +x now takes it to −x.
    /// </summary>
    private static Quaternion Mirror(Quaternion value) => new(value.X, -value.Y, -value.Z, value.W);

    /// <summary>
    /// Mirrors back into the file's space, applies the matrix there and mirrors again; the mirror
    /// is its own inverse.
    /// </summary>
    private static Matrix4x4 Mirror(in Matrix4x4 value)
    {
        var mirror = Matrix4x4.CreateScale(-1, 1, 1);
        return mirror * value * mirror;
    }

    /// <summary>
    /// X goes into the lowest byte. Fractions are cut off, and each number must lie in 0 to 255, or
    /// it would spill into its neighbour.
    /// </summary>
    private static uint Bytes(Vector4 value) => (uint)value.X | (uint)value.Y << 8 | (uint)value.Z << 16 | (uint)value.W << 24;

    /// <summary>The strongest takes what rounding leaves, so that they always make up one whole.</summary>
    private static uint Weigh(Vector4 weights)
    {
        // Dividing by the sum allows weights that do not add up to one. If there are none, the
        // first bone takes all.
        var sum = Vector4.Dot(weights, Vector4.One);
        if (sum <= 0)
            return 255;

        Span<int> parts = stackalloc int[4];
        var strongest = 0;
        var left = 255;
        for (var i = 0; i < 4; i++)
        {
            parts[i] = (int)(weights[i] / sum * 255f);
            left -= parts[i];
            if (parts[i] > parts[strongest])
                strongest = i;
        }
        // Weights 2, 1, 1, 0 are cut to 127, 63, 63, 0, which leaves 2 of 255; the first becomes
        // 129. Among equals the first counts as strongest.
        parts[strongest] += left;
        return (uint)(parts[0] | parts[1] << 8 | parts[2] << 16 | parts[3] << 24);
    }
}
