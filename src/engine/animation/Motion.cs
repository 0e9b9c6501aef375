using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A call that an animator makes when a motion comes to a moment.</summary>
/// <param name="Time">Seconds from the beginning of the motion.</param>
/// <param name="Name">The operation that is called on the components of the animator's object.</param>
public sealed record MotionEvent(float Time, string Name, int Int = 0, float Float = 0, string Text = "");

/// <summary>
/// What a state plays: a length, events, and a movement of the skeleton if there is one. One without a movement is as
/// good for all that hangs on time.
/// </summary>
public sealed class Motion : Asset
{
    private readonly ConditionalWeakTable<SkeletonData, ClipData> bound = [];

    /// <param name="events">In any order.</param>
    public Motion(string name, float length, bool loops = false, ClipData? movement = null, params ReadOnlySpan<MotionEvent> events)
    {
        Name = name;
        Length = Math.Max(length, 0.001f);
        Loops = loops;
        Movement = movement;
        Events = [.. events.ToArray().OrderBy(static item => item.Time)];
    }

    /// <summary>A movement just as its model has it.</summary>
    public Motion(ClipData movement) : this(movement.Name, movement.Duration, movement.Loops, movement, movement.Events) { }

    /// <summary>In seconds.</summary>
    public float Length { get; }
    public bool Loops { get; }
    public ClipData? Movement { get; }

    /// <summary>In the order of their times.</summary>
    public IReadOnlyList<MotionEvent> Events { get; }

    /// <summary>Writes the pose at a time into that of a skeleton, which need not be the one it was made for.</summary>
    internal void Sample(SkeletonData skeleton, double time, Span<BonePose> pose)
    {
        if (Movement is null)
            return;

        if (!bound.TryGetValue(skeleton, out var movement))
            bound.Add(skeleton, movement = Movement.For(skeleton));
        movement.Sample((float)(Loops ? time % Length : Math.Min(time, Length)), pose);
    }
}
