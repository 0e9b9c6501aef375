using System.Numerics;

namespace Engine;

/// <summary>One layer of one animator: its state, how far that has come, and the state that it blends out of.</summary>
internal sealed class LayerPlayer(Animator animator, StateLayer layer, int index)
{
    private static BonePose[] before = [], after = [];

    private Playing now, old;
    private StateTransition? transition;
    private double blended;
    private int enteredIn, entries;

    /// <summary>The skeleton in which the bones to turn were looked up.</summary>
    private SkeletonData? turned;
    private int[] turnedBones = [];

    public StateLayer Layer { get; } = layer;
    public AnimatorState? State => now.State;
    public float Weight { get; set; } = layer.Weight;
    public int Transition => transition?.Hash ?? 0;
    public StateInfo Info => InfoOf(now);

    /// <summary>Lets time pass, tells the events that it passes, then looks for a way to another state.</summary>
    public void Advance(float seconds)
    {
        if (now.State is null)
        {
            Enter(Layer.States[0], 0, null);
            return;
        }

        if (!RunBlend(seconds) || !Run(ref now, seconds))
            return;

        // Whoever looks at the state once per frame must have seen it.
        if (enteredIn < Clock.Frame && FindWay() is { } way)
        {
            animator.TakeTriggers(way);
            Enter(way.To, 0, way);
        }
    }

    public void Play(AnimatorState state, double time)
    {
        if (state != now.State || Math.Abs(time - now.Time) > 1e-6)
            Enter(state, time, null);
    }

    public void AddTo(SkeletonData skeleton, Span<BonePose> pose)
    {
        if (now.State is null || Weight <= 0)
            return;

        AddMotions(skeleton, pose);
        if (Layer.Turns.Length > 0)
            TurnBones(skeleton, pose);
    }

    private void AddMotions(SkeletonData skeleton, Span<BonePose> pose)
    {
        if (transition is null && Weight >= 1)
        {
            Sample(now, skeleton, pose);
            return;
        }

        if (after.Length < pose.Length)
            (before, after) = (new BonePose[pose.Length], new BonePose[pose.Length]);
        pose.CopyTo(after);
        Sample(now, skeleton, after);
        if (transition is not null)
        {
            pose.CopyTo(before);
            Sample(old, skeleton, before);
            var part = (float)(blended / transition.Blend);
            for (var i = 0; i < pose.Length; i++)
                after[i] = BonePose.Mix(before[i], after[i], part);
        }
        for (var i = 0; i < pose.Length; i++)
            pose[i] = BonePose.Mix(pose[i], after[i], Weight);
    }

    private void TurnBones(SkeletonData skeleton, Span<BonePose> pose)
    {
        if (turned != skeleton)
            (turned, turnedBones) = (skeleton, Array.ConvertAll(Layer.Turns, turn => skeleton.IndexOf(turn.Bone)));
        for (var i = 0; i < turnedBones.Length; i++)
        {
            var (turn, bone) = (Layer.Turns[i], turnedBones[i]);
            if (bone < 0)
                continue;

            var degrees = Vector3.Clamp(turn.Degrees * animator.GetFloat(turn.Parameter), new(-turn.Limit), new(turn.Limit));
            pose[bone].Rotation = Angles.ToRotation(degrees * Weight) * pose[bone].Rotation;
        }
    }

    private void Enter(AnimatorState state, double time, StateTransition? way)
    {
        var previous = now.State?.Hash ?? 0;
        // A blend that has only begun goes on from the pose that is still seen the most.
        if (transition is null || blended > transition.Blend / 2)
            old = now;
        transition = way is { Blend: > 0 } ? way : null;
        blended = 0;
        now = new Playing { State = state, Time = time, Told = time, IsFresh = true };
        enteredIn = Clock.Frame;
        entries++;
        animator.OnState.Raise(new StateChange(animator, index, previous, Info));
    }

    private StateTransition? FindWay()
    {
        foreach (var way in Layer.FromAny)
        {
            // Only a new trigger starts a state again that is current already.
            if (IsOpen(way) && (way.To != now.State || animator.TakeTriggers(way, onlyAsk: true)))
                return way;
        }
        foreach (var way in now.State!.Transitions)
        {
            if (IsOpen(way))
                return way;
        }
        return null;
    }

    private bool IsOpen(StateTransition way) => !(now.Time < way.After) && animator.Holds(way);

    /// <summary>The old state plays to the very end of the blend, so that a long frame tells the same events as short ones.</summary>
    private bool RunBlend(float seconds)
    {
        if (transition is null)
            return true;

        var left = (float)(transition.Blend - blended);
        blended += seconds;
        if (!Run(ref old, Math.Min(seconds, left)))
            return false;
        if (seconds >= left)
            (transition, old) = (null, default);
        return true;
    }

    /// <summary>False when an event led elsewhere.</summary>
    private bool Run(ref Playing playing, float seconds)
    {
        var state = playing.State!;
        var motion = animator.MotionOf(state);
        var speed = state.Speed * (state.SpeedParameter == 0 ? 1 : animator.GetFloat(state.SpeedParameter));
        playing.Time += seconds * Math.Max(0, speed) / motion.Length;
        if (motion.Events.Count > 0 && !Tell(playing, motion))
            return false;

        // A state that begins while its animator stands still has its first events still to tell.
        (playing.Told, playing.IsFresh) = (playing.Time, playing.IsFresh && playing.Time == playing.Told);
        return true;
    }

    /// <summary>Tells the events since the last time in their order, again for each loop.</summary>
    private bool Tell(Playing playing, Motion motion)
    {
        var (from, to) = (playing.Told, playing.Time);
        if (from == to)
            return true;

        var entry = entries;
        var info = InfoOf(playing);
        var last = motion.Loops ? (long)to : 0;
        for (var loop = motion.Loops ? (long)from : 0; loop <= last; loop++)
        {
            for (var i = 0; i < motion.Events.Count; i++)
            {
                var time = loop + Math.Min(1, motion.Events[i].Time / (double)motion.Length);
                if (time > to || time < from || (time == from && !playing.IsFresh))
                    continue;

                EventCalls.Send(new ClipEvent(animator, motion.Events[i], info));
                if (entry != entries || !animator.Plays(this))
                    return false;
            }
        }
        return true;
    }

    private StateInfo InfoOf(in Playing playing)
    {
        if (playing.State is not { } state)
            return default;

        var motion = animator.MotionOf(state);
        return new StateInfo(state.Hash, state.Name, playing.Time, motion.Length, motion.Loops);
    }

    private void Sample(in Playing playing, SkeletonData skeleton, Span<BonePose> pose)
    {
        if (playing.State is null)
            return;

        var motion = animator.MotionOf(playing.State);
        motion.Sample(skeleton, playing.Time * motion.Length, pose);
    }

    private struct Playing
    {
        public AnimatorState? State;
        public double Time;

        /// <summary>Events up to this time have come.</summary>
        public double Told;

        /// <summary>Those at the time of its entry have not.</summary>
        public bool IsFresh;
    }
}
