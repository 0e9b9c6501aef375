using System.Numerics;

namespace Engine;

/// <summary>Where a plain node is at a second of its movement.</summary>
/// <param name="Angles">In degrees.</param>
internal readonly record struct NodeKey(float Time, Vector3 Position, Vector3 Angles);

/// <summary>Makes the movement of an <see cref="AnimatedNode"/> from its keys.</summary>
internal static class NodeKeys
{
    private const int SamplesPerSecond = 30;

    public static ClipData ToMovement(string name, NodeKey[] keys)
    {
        float[] times = [.. keys.Select(static key => key.Time)];
        return new ClipData(name, times[^1],
        [
            new()
            {
                Bone = 0,
                BoneName = AnimatedNode.BoneName,
                PositionTimes = times,
                Positions = [.. keys.Select(static key => key.Position)],
                RotationTimes = times,
                Rotations = [.. keys.Select(static key => Angles.ToRotation(key.Angles))],
            },
        ]);
    }

    /// <summary>Many keys on a curve through the given ones. It starts and ends at rest and turns the shortest way.</summary>
    public static NodeKey[] Smooth(NodeKey[] given)
    {
        var keys = WithoutJumps(given);
        var samples = new List<NodeKey> { keys[0] };
        for (var i = 0; i + 1 < keys.Length; i++)
        {
            var span = keys[i + 1].Time - keys[i].Time;
            var count = Math.Max(1, (int)(span * SamplesPerSecond));
            for (var step = 1f; step <= count; step++)
            {
                var part = step / count;
                samples.Add(new(keys[i].Time + span * part, At(keys, i, part, static key => key.Position), At(keys, i, part, static key => key.Angles)));
            }
        }
        return [.. samples];
    }

    private static NodeKey[] WithoutJumps(NodeKey[] given)
    {
        NodeKey[] keys = [.. given];
        for (var i = 1; i < keys.Length; i++)
        {
            var turn = keys[i].Angles - keys[i - 1].Angles;
            keys[i] = keys[i] with { Angles = keys[i].Angles - Vector3.Round(turn / 360) * 360 };
        }
        return keys;
    }

    /// <summary>The cubic Hermite curve from one key to the next.</summary>
    private static Vector3 At(NodeKey[] keys, int from, float t, Func<NodeKey, Vector3> value)
    {
        var (span, rest) = (keys[from + 1].Time - keys[from].Time, 1 - t);
        return Vector3.Lerp(value(keys[from]), value(keys[from + 1]), t * t * (3 - 2 * t)) + (Speed(from) * rest - Speed(from + 1) * t) * t * rest * span;

        Vector3 Speed(int i) => i == 0 || i == keys.Length - 1 ? Vector3.Zero : (value(keys[i + 1]) - value(keys[i - 1])) / (keys[i + 1].Time - keys[i - 1].Time);
    }
}
