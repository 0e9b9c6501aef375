namespace Modeller;

/// <summary>The bones of all figures; each rig has some of them. On four legs, the arms are the front ones.</summary>
public enum Bones
{
    Root, Hips, Spine, Chest, Neck, Head,
    ArmL, ForearmL, HandL, ArmR, ForearmR, HandR,
    ThighL, ShinL, FootL, ThighR, ShinR, FootR,
    Cape, CapeMiddle, CapeEnd,
    Jaw, Tail, TailEnd, WingL, WingTipL, WingR, WingTipR,
    FrontLegL, MiddleLegL, FrontLegR, MiddleLegR,
}

public readonly record struct Joint(Bones Bone, Bones Parent, Vector3 Place);

/// <summary>A skeleton, and the file of a figure that is built on it.</summary>
public sealed class Rig
{
    private readonly List<Joint> joints = [new(Bones.Root, Bones.Root, Vector3.Zero)];

    /// <param name="given">Parents first; a bone of the right side brings its twin along.</param>
    public Rig(params Joint[] given)
    {
        joints.AddRange(given);
        joints.AddRange(given.Where(static joint => Opposite(joint.Bone) != joint.Bone)
            .Select(static joint => new Joint(Opposite(joint.Bone), Opposite(joint.Parent), joint.Place with { X = -joint.Place.X })));
    }

    /// <summary>The bone on the other side.</summary>
    public static Bones Opposite(Bones bone)
    {
        var name = bone.ToString();
        return Enum.Parse<Bones>(name.EndsWith('L') ? $"{name[..^1]}R" : name.EndsWith('R') ? $"{name[..^1]}L" : name);
    }

    /// <param name="size">Scales bones, meshes and movements alike.</param>
    public void Save(string path, IEnumerable<(string Name, Shape Shape)> meshes, IEnumerable<(string Name, Move Move)> moves, float size = 1, float crease = 55, (Color, Color, Color)? dyes = null)
    {
        var writer = new GlbWriter { Dyes = dyes };
        writer.AddSkeleton([.. joints.Select(joint => (joint.Bone.ToString(), joint.Bone == Bones.Root ? -1 : IndexOf(joint.Parent), joint.Place * size))]);
        foreach (var (name, shape) in meshes)
            writer.Add(name, shape.Scale(size).Change(OnJoints), crease, isSkinned: true);
        foreach (var (name, move) in moves)
            Write(writer, name, move, size);
        writer.Save(path);
    }

    private int IndexOf(Bones bone) =>
        joints.FindIndex(joint => joint.Bone == bone) is >= 0 and var index ? index : throw new ArgumentException($"this rig has no {bone}");

    private Corner OnJoints(Corner corner) =>
        corner with { Pull = new(IndexOf((Bones)corner.Pull.Bone), IndexOf((Bones)corner.Pull.Other), corner.Pull.Share) };

    private void Write(GlbWriter writer, string name, Move move, float size)
    {
        var (times, poses) = move.Sample();
        var turns = joints.Where(joint => Array.Exists(poses, pose => !pose.Rotation(joint.Bone).IsIdentity))
            .ToDictionary(joint => IndexOf(joint.Bone), joint => Array.ConvertAll(poses, pose => pose.Rotation(joint.Bone)));
        var hips = IndexOf(Bones.Hips);
        var places = Array.ConvertAll(poses, pose => (joints[hips].Place + pose.Hips) * size);
        var scales = Array.Exists(poses, static pose => pose.Scale != Vector3.One) ? Array.ConvertAll(poses, static pose => pose.Scale) : null;
        writer.AddClip(name, times, turns, (hips, places, scales), move.Loops, move.Events);
    }
}
