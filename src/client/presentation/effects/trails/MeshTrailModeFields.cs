using System.Numerics;
using Engine;

/// <summary>The samples of a weapon's swing, in the order in which they were recorded.</summary>
[Record]
public sealed class MeshTrailModeFields
{
    public const float DEFAULT_INTERVAL = 0.1f;

    /// <summary>The weapon's base and tip, in the trail's own space.</summary>
    public List<Vector3> StartControlPoints = [];
    public List<Vector3> EndControlPoints = [];

    /// <summary>The spline's step on each sample's segment; the default where there is none.</summary>
    [Optional] public List<float> ControlPointIntevals = [];

    /// <summary>The second of each sample.</summary>
    public List<float> Durations = [];

    /// <summary>From base to tip when the recording began.</summary>
    public float Width;

    public int Count => Durations.Count;

    public float IntervalAt(int sample) => sample < ControlPointIntevals.Count && ControlPointIntevals[sample] > 0 ? ControlPointIntevals[sample] : DEFAULT_INTERVAL;

    public void Add(Vector3 start, Vector3 end, float time)
    {
        StartControlPoints.Add(start);
        EndControlPoints.Add(end);
        ControlPointIntevals.Add(DEFAULT_INTERVAL);
        Durations.Add(time);
    }

    public void DeepCopyFrom(MeshTrailModeFields other) => (StartControlPoints, EndControlPoints, ControlPointIntevals, Durations, Width) =
        ([.. other.StartControlPoints], [.. other.EndControlPoints], [.. other.ControlPointIntevals], [.. other.Durations], other.Width);

    /// <summary>How far the tip has come with the samples that are older than <paramref name="time"/>.</summary>
    public float TipPathBefore(float time)
    {
        var length = 0f;
        for (var i = 0; i < Count - 1 && Durations[i] < time; i++)
            length += Vector3.Distance(EndControlPoints[i], EndControlPoints[i + 1]);
        return length;
    }
}
