using System.Numerics;

namespace Engine;

/// <summary>Place of a bone within its parent.</summary>
public struct BonePose(Vector3 position, Quaternion rotation, Vector3 scale)
{
    public Vector3 Position = position;
    public Quaternion Rotation = rotation;
    public Vector3 Scale = scale;

    public static readonly BonePose Identity = new(Vector3.Zero, Quaternion.Identity, Vector3.One);

    public readonly Matrix4x4 ToMatrix()
    {
        var matrix = Matrix4x4.CreateFromQuaternion(Rotation);
        if (Scale != Vector3.One)
            matrix = Matrix4x4.CreateScale(Scale) * matrix;
        matrix.Translation = Position;
        return matrix;
    }

    public static BonePose Mix(in BonePose from, in BonePose to, float t) => new(
        Vector3.Lerp(from.Position, to.Position, t),
        Quaternion.Slerp(from.Rotation, to.Rotation, t),
        Vector3.Lerp(from.Scale, to.Scale, t));
}

/// <param name="Parent">Always before its children; −1 without one.</param>
public sealed record Bone(string Name, int Parent, BonePose Rest);

public sealed class SkeletonData(Bone[] bones)
{
    public Bone[] Bones { get; } = bones;

    /// <summary>−1 when there is none of that name.</summary>
    public int IndexOf(string name) => Array.FindIndex(Bones, bone => bone.Name == name);

    /// <summary>Everything at rest: where a clip's sample starts from.</summary>
    public void Rest(Span<BonePose> pose)
    {
        for (var i = 0; i < Bones.Length; i++)
            pose[i] = Bones[i].Rest;
    }

    /// <summary>From poses within parents to places within the model.</summary>
    public void Place(ReadOnlySpan<BonePose> pose, Span<Matrix4x4> places)
    {
        for (var i = 0; i < Bones.Length; i++)
        {
            var parent = Bones[i].Parent;
            places[i] = parent < 0 ? pose[i].ToMatrix() : pose[i].ToMatrix() * places[parent];
        }
    }
}

/// <summary>Ties the vertices of a skinned mesh to bones of the skeleton.</summary>
/// <param name="bones">By the bone numbers of the vertices.</param>
/// <param name="fromRest">From the mesh at rest into each bone.</param>
public sealed class SkinData(int[] bones, Matrix4x4[] fromRest)
{
    /// <summary>As many as one draw call can carry.</summary>
    public const int MaxBones = 128;

    public int[] Bones { get; } = bones;
    public Matrix4x4[] FromRest { get; } = fromRest;

    /// <summary>The same skin on another skeleton, by the names of the bones; one that it lacks follows its first bone.</summary>
    public SkinData For(SkeletonData own, SkeletonData other) =>
        own == other ? this : new(Array.ConvertAll(Bones, bone => Math.Max(0, other.IndexOf(own.Bones[bone].Name))), FromRest);

    /// <summary>Fills <see cref="DrawItem.Bones"/> from the places that <see cref="SkeletonData.Place"/> gave.</summary>
    public void Pull(ReadOnlySpan<Matrix4x4> places, Span<Matrix4x4> moved)
    {
        for (var i = 0; i < Bones.Length; i++)
            moved[i] = FromRest[i] * places[Bones[i]];
    }
}
