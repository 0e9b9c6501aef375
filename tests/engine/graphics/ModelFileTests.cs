/*
 * Writes a tiny glTF file with a skinned triangle and one clip, reads it back and follows a vertex
 * through the whole chain of animation. The chain has a fixed order: rest pose, clip sampled over
 * it, bones placed in the model, and last the skin's matrices made from those places. The expected
 * corner also shows that X is mirrored when a file is read.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Tests;

public class ModelFileTests
{
    /// <summary>A triangle on two bones; the second one turns a quarter to the side in one second.</summary>
    private static ModelData ReadFlag()
    {
        var turned = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);
        // The order and sizes here must fit the bufferViews below: 36 + 12 + 48 + 128 + 8 + 32 =
        // 264 bytes, starting at 0, 36, 48, 96, 224 and 232. The first two vertices hang fully on
        // joint 0 and the third on joint 1, whose inverse bind matrix moves it down by 1.
        byte[] data =
        [
            .. Bytes<float>([0, 0, 0, 1, 0, 0, 0, 2, 0]), // positions
            .. new byte[] { 0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0 }, // joints
            .. Bytes<float>([1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0]), // weights
            .. Bytes<Matrix4x4>([Matrix4x4.Identity, Matrix4x4.CreateTranslation(0, -1, 0)]),
            .. Bytes<float>([0, 1]), // times
            .. Bytes<Quaternion>([Quaternion.Identity, turned]),
        ];
        var path = Path.Combine(Directory.CreateTempSubdirectory().FullName, "flag.gltf");
        File.WriteAllText(path, $$"""
            {
              "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0, 1] }],
              "nodes": [
                { "name": "cloth", "mesh": 0, "skin": 0 },
                { "name": "root", "children": [2], "translation": [5, 0, 0] },
                { "name": "tip", "translation": [0, 1, 0] }
              ],
              "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0, "JOINTS_0": 1, "WEIGHTS_0": 2 } }] }],
              "skins": [{ "joints": [1, 2], "inverseBindMatrices": 3 }],
              "animations": [{
                "name": "wave",
                "channels": [{ "sampler": 0, "target": { "node": 2, "path": "rotation" } }],
                "samplers": [{ "input": 4, "output": 5 }]
              }],
              "buffers": [{ "byteLength": {{data.Length}}, "uri": "data:application/octet-stream;base64,{{Convert.ToBase64String(data)}}" }],
              "bufferViews": [
                { "buffer": 0, "byteOffset": 0, "byteLength": 36 }, { "buffer": 0, "byteOffset": 36, "byteLength": 12 },
                { "buffer": 0, "byteOffset": 48, "byteLength": 48 }, { "buffer": 0, "byteOffset": 96, "byteLength": 128 },
                { "buffer": 0, "byteOffset": 224, "byteLength": 8 }, { "buffer": 0, "byteOffset": 232, "byteLength": 32 }
              ],
              "accessors": [
                { "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3", "min": [0, 0, 0], "max": [1, 2, 0] },
                { "bufferView": 1, "componentType": 5121, "count": 3, "type": "VEC4" },
                { "bufferView": 2, "componentType": 5126, "count": 3, "type": "VEC4" },
                { "bufferView": 3, "componentType": 5126, "count": 2, "type": "MAT4" },
                { "bufferView": 4, "componentType": 5126, "count": 2, "type": "SCALAR", "min": [0], "max": [1] },
                { "bufferView": 5, "componentType": 5126, "count": 2, "type": "VEC4" }
              ]
            }
            """);
        // The file is needed only while it is read, and its folder goes even if reading throws.
        try
        {
            return ModelFile.Read(path);
        }
        finally
        {
            Directory.Delete(Path.GetDirectoryName(path)!, recursive: true);
        }

        static byte[] Bytes<T>(T[] values) where T : unmanaged => MemoryMarshal.AsBytes(values.AsSpan()).ToArray();
    }

    [Fact]
    public void A_clip_moves_the_vertices_of_a_skinned_model()
    {
        var model = ReadFlag();
        var (part, clip) = (Assert.Single(model.Parts), Assert.Single(model.Clips));
        Assert.Equal((1f, "wave"), (clip.Duration, clip.Name));

        var pose = new BonePose[model.Skeleton.Bones.Length];
        var places = new Matrix4x4[pose.Length];
        var moved = new Matrix4x4[part.Skin!.Bones.Length];
        // The clip only turns the second bone, so everything else in the pose has to come from the
        // rest pose first.
        model.Skeleton.Rest(pose);
        // Two seconds are past the end of the clip, which must then hold its last key, the full
        // quarter turn.
        clip.For(model.Skeleton).Sample(2, pose);
        // Turns the poses, each relative to its parent, into places in the model; the skin needs
        // those.
        model.Skeleton.Place(pose, places);
        part.Skin.Pull(places, moved);

        // The upper corner, one above its bone, falls to the side: to the file's left, which is our right.
        var corner = Vector3.Transform(part.Mesh.Vertices[2].Position, moved[1]);
        // In the file's axes the corner (0, 2, 0) is (0, 1, 0) from its bone. The quarter turn
        // makes that (-1, 0, 0), and the bone at (5, 1, 0) brings it to (4, 1, 0). With X mirrored
        // this is (-4, 1, 0).
        Assert.True((corner - new Vector3(-5 + 1, 1, 0)).Length() < 0.001f, $"{corner}");
    }
}
