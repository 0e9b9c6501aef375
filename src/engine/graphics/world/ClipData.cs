using System.Numerics;

namespace Engine;

/// <summary>Keys of one bone. Each list may be empty: then the bone keeps what the pose had.</summary>
public sealed class ClipTrack
{
    public required int Bone { get; init; }
    public required string BoneName { get; init; }
    public float[] PositionTimes { get; init; } = [];
    public Vector3[] Positions { get; init; } = [];
    public float[] RotationTimes { get; init; } = [];
    public Quaternion[] Rotations { get; init; } = [];
    public float[] ScaleTimes { get; init; } = [];
    public Vector3[] Scales { get; init; } = [];
}

/// <summary>A movement of a skeleton.</summary>
public sealed class ClipData(string name, float duration, ClipTrack[] tracks)
{
    public string Name { get; } = name;

    /// <summary>In seconds.</summary>
    public float Duration { get; } = duration;
    public ClipTrack[] Tracks { get; } = tracks;
    public bool Loops { get; init; }

    /// <summary>The moments that were marked in it when it was made: a step, a blow that lands.</summary>
    public MotionEvent[] Events { get; init; } = [];

    /// <summary>The same movement for another skeleton, by the names of the bones; what it lacks is left out.</summary>
    public ClipData For(SkeletonData skeleton)
    {
        var tracks = new List<ClipTrack>(Tracks.Length);
        foreach (var track in Tracks)
        {
            var bone = skeleton.IndexOf(track.BoneName);
            if (bone < 0)
                continue;

            tracks.Add(new ClipTrack
            {
                Bone = bone,
                BoneName = track.BoneName,
                PositionTimes = track.PositionTimes,
                Positions = track.Positions,
                RotationTimes = track.RotationTimes,
                Rotations = track.Rotations,
                ScaleTimes = track.ScaleTimes,
                Scales = track.Scales,
            });
        }
        return new ClipData(Name, Duration, [.. tracks]);
    }

    /// <summary>Writes the moved bones into <paramref name="pose"/>; a time outside the clip gives its first or last pose.</summary>
    public void Sample(float time, Span<BonePose> pose)
    {
        foreach (var track in Tracks)
        {
            ref var bone = ref pose[track.Bone];
            if (track.Positions.Length > 0)
            {
                var (from, to, t) = Between(track.PositionTimes, time);
                bone.Position = Vector3.Lerp(track.Positions[from], track.Positions[to], t);
            }
            if (track.Rotations.Length > 0)
            {
                var (from, to, t) = Between(track.RotationTimes, time);
                bone.Rotation = Quaternion.Slerp(track.Rotations[from], track.Rotations[to], t);
            }
            if (track.Scales.Length > 0)
            {
                var (from, to, t) = Between(track.ScaleTimes, time);
                bone.Scale = Vector3.Lerp(track.Scales[from], track.Scales[to], t);
            }
        }
    }

    private static (int From, int To, float T) Between(float[] times, float time)
    {
        var next = Array.BinarySearch(times, time);
        if (next >= 0)
            return (next, next, 0);

        next = ~next;
        if (next == 0)
            return (0, 0, 0);
        if (next == times.Length)
            return (next - 1, next - 1, 0);
        return (next - 1, next, (time - times[next - 1]) / (times[next] - times[next - 1]));
    }
}
