namespace Engine;

/// <summary>A state as one layer plays it now.</summary>
/// <param name="Hash">Of its name; 0 while there is none.</param>
/// <param name="Time">How often the motion was played: 2.5 is the middle of the third time. It is not wrapped.</param>
/// <param name="Length">Seconds of the motion.</param>
public readonly record struct StateInfo(int Hash, string Name, double Time, float Length, bool Loops);

/// <summary>A layer entered a state.</summary>
/// <param name="Previous">The hash of the one before it; 0 for the first.</param>
public readonly record struct StateChange(Animator Animator, int Layer, int Previous, StateInfo State);

/// <summary>A moment of a motion, with the state that plays it.</summary>
public readonly record struct ClipEvent(Animator Animator, MotionEvent Event, StateInfo State)
{
    public string Name => Event.Name;
    public int Int => Event.Int;
    public float Float => Event.Float;
    public string Text => Event.Text;
}

/// <summary>
/// Plays the states of a <see cref="StateMachine"/>, seen or not, with or without a skeleton. Its motions call operations
/// of the components beside it. Each state that it enters is current for at least one whole frame, so that everyone can
/// see it. It begins anew when its object was deactivated.
/// </summary>
public sealed class Animator : Component
{
    private float[] values = [];
    private LayerPlayer[] layers = [];

    public Signal<StateChange> OnState = new();
    public Signal<ClipEvent> OnEvent = new();

    [Stored, Optional]
    public StateMachine? Machine
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Overrides = null;
            Reset();
        }
    }

    /// <summary>Changing them keeps all states and how far they have come.</summary>
    public MotionOverrides? Overrides
    {
        get;
        set
        {
            if (value.Exists() && value.Machine != Machine)
                throw new ArgumentException($"these motions are for {value.Machine.Name}");
            field = value;
        }
    }

    [Stored] public float Speed { get; set => field = Math.Max(0, value); } = 1;

    /// <summary>It has a machine, and was in its first state.</summary>
    public bool IsReady => layers.Length > 0 && layers[0].State is not null;

    public int LayerCount => layers.Length;

    /// <summary>The state of a layer. While it blends, that is the new one already.</summary>
    public StateInfo State(int layer = 0) => (uint)layer < (uint)layers.Length ? layers[layer].Info : default;

    /// <summary>The hash of the transition that a layer is in, for as long as it blends; else 0.</summary>
    public int Transition(int layer = 0) => (uint)layer < (uint)layers.Length ? layers[layer].Transition : 0;

    public float Weight(int layer) => layers[layer].Weight;

    public void SetWeight(int layer, float weight)
    {
        if ((uint)layer < (uint)layers.Length)
            layers[layer].Weight = Math.Clamp(weight, 0, 1);
    }

    /// <summary>Parameters are asked and set by the hashes of their names. One that the machine lacks is 0 and stays so; who sets it is warned.</summary>
    public bool Has(int parameter) => Machine.Exists() && Machine.PlaceOf(parameter) >= 0;

    public bool GetBool(int parameter) => Get(parameter) != 0;

    public int GetInt(int parameter) => (int)Get(parameter);

    public float GetFloat(int parameter) => Get(parameter);

    /// <summary>Also for triggers.</summary>
    public void Set(int parameter, bool value) => Set(parameter, value ? 1f : 0f);

    public void Set(int parameter, float value)
    {
        if (!Machine.Exists())
            return;

        if (Machine.PlaceOf(parameter) is >= 0 and var place)
            values[place] = value;
        else if (value != 0)
            Machine.WarnOfMissing("parameter", parameter);
    }

    /// <summary>Goes to a state at once. A state that plays at that very time is left as it is.</summary>
    /// <param name="time">How often its motion counts as played; events before it do not come.</param>
    public void Play(int state, int layer = 0, double time = 0)
    {
        if (Find(state, layer) is { } found)
            layers[layer].Play(found, Math.Max(0, time));
    }

    /// <summary>Goes to a state at a second of its motion; beyond the end one that does not loop shows its last pose.</summary>
    public void PlayAt(int state, int layer, double seconds)
    {
        if (Find(state, layer) is { } found)
            layers[layer].Play(found, Math.Max(0, seconds) / MotionOf(found).Length);
    }

    /// <summary>Runs on by some seconds, in addition to what each frame does; 0 only lets transitions happen.</summary>
    public void Advance(float seconds)
    {
        if (!Machine.Exists() || !IsLive)
            return;

        foreach (var layer in layers)
        {
            if (Plays(layer))
                layer.Advance(seconds * Speed);
        }
    }

    /// <summary>The motion of a name as it is played now; missing when the machine has none.</summary>
    public Motion? FindMotion(string name)
    {
        foreach (var motion in Machine.Exists() ? Machine.Motions : [])
        {
            if (motion.Name == name)
                return Overrides.Exists() ? Overrides.For(motion) : motion;
        }
        return null;
    }

    /// <summary>Gives the present pose of a skeleton. Costs nothing while nobody asks.</summary>
    public void Pose(SkeletonData skeleton, Span<BonePose> pose)
    {
        skeleton.Rest(pose);
        foreach (var layer in layers)
            layer.AddTo(skeleton, pose);
    }

    protected internal override void WhenEnabled() => AnimatorSystem.Running?.Add(this);

    protected internal override void WhenDisabled()
    {
        if (!Owner.IsLive)
            Reset();
    }

    internal bool IsListed { get; set; }

    /// <summary>A layer that is no longer played has nothing more to say.</summary>
    internal bool Plays(LayerPlayer layer) => IsLive && Array.IndexOf(layers, layer) >= 0;

    internal Motion MotionOf(AnimatorState state) => Overrides.Exists() ? Overrides.For(state.Motion) : state.Motion;

    internal bool Holds(StateTransition transition)
    {
        foreach (var condition in transition.Conditions)
        {
            if (!condition.Holds(Get(condition.Parameter)))
                return false;
        }
        return true;
    }

    /// <summary>Takes back the triggers that a transition waited for; false when it waited for none.</summary>
    internal bool TakeTriggers(StateTransition transition, bool onlyAsk = false)
    {
        var found = false;
        foreach (var condition in transition.Conditions)
        {
            var place = Machine!.PlaceOf(condition.Parameter);
            if (place < 0 || Machine.Parameters[place].Kind != ParameterKind.Trigger)
                continue;

            found = true;
            if (!onlyAsk)
                values[place] = 0;
        }
        return found;
    }

    private AnimatorState? Find(int state, int layer)
    {
        if ((uint)layer >= (uint)layers.Length)
            return null;

        var found = layers[layer].Layer.Find(state);
        if (found is null)
            Machine!.WarnOfMissing("state", state);
        return found;
    }

    private float Get(int parameter) => Machine.Exists() && Machine.PlaceOf(parameter) is >= 0 and var place ? values[place] : 0;

    private void Reset()
    {
        values = Machine.Exists() ? [.. Machine.Parameters.Select(static parameter => parameter.Value)] : [];
        layers = Machine.Exists() ? [.. Machine.Layers.Select((layer, index) => new LayerPlayer(this, layer, index))] : [];
    }
}
