using System.Numerics;

namespace Engine;

public enum ParameterKind
{
    Bool,
    Int,
    Float,

    /// <summary>Set once, and taken back by the transition that it causes.</summary>
    Trigger,
}

public sealed record AnimatorParameter(string Name, ParameterKind Kind, float Value = 0)
{
    public int Hash { get; } = NameHash.Of(Name);
}

/// <summary>States, the ways between them, and the parameters that open those ways. Many animators share one.</summary>
public sealed class StateMachine : Asset
{
    private readonly Dictionary<int, int> places = [];

    public StateMachine(string name, AnimatorParameter[] parameters, StateLayer[] layers)
    {
        (Name, Parameters, Layers) = (name, parameters, layers);
        for (var i = 0; i < parameters.Length; i++)
            places.Add(parameters[i].Hash, i);
        Motions = [.. layers.SelectMany(static layer => layer.States).Select(static state => state.Motion).Distinct()];
    }

    public IReadOnlyList<AnimatorParameter> Parameters { get; }
    public IReadOnlyList<StateLayer> Layers { get; }

    /// <summary>What its states play when nothing overrides it.</summary>
    public IReadOnlyList<Motion> Motions { get; }

    /// <summary>−1 when there is no such parameter.</summary>
    internal int PlaceOf(int parameter) => places.GetValueOrDefault(parameter, -1);

    internal void WarnOfMissing(string kind, int name)
    {
        if (name != 0)
            MissingContent.Warn($"{kind} {NameHash.NameOf(name)} in the state machine {Name}");
    }
}

/// <summary>States of which one is current at any time. Later layers move the skeleton on top of earlier ones.</summary>
public sealed class StateLayer(string name, AnimatorState[] states)
{
    public string Name { get; } = name;

    /// <summary>It begins with the first one.</summary>
    public IReadOnlyList<AnimatorState> States { get; } = states;

    /// <summary>Ways out of all states, asked before those of the current one.</summary>
    public StateTransition[] FromAny { get; set; } = [];
    public float Weight { get; init; } = 1;

    /// <summary>Done after the motions, on top of them.</summary>
    public BoneTurn[] Turns { get; init; } = [];

    internal AnimatorState? Find(int hash)
    {
        foreach (var state in States)
        {
            if (state.Hash == hash)
                return state;
        }
        return null;
    }
}

/// <summary>Turns a bone as far as a parameter says: a head that follows something.</summary>
/// <param name="Parameter">Its hash.</param>
/// <param name="Degrees">About each axis when the parameter is 1.</param>
/// <param name="Limit">The most degrees either way.</param>
public sealed record BoneTurn(string Bone, int Parameter, Vector3 Degrees, float Limit);

public sealed class AnimatorState(string name, Motion motion)
{
    public string Name { get; } = name;
    public int Hash { get; } = NameHash.Of(name);
    public Motion Motion { get; } = motion;
    public float Speed { get; init; } = 1;

    /// <summary>A parameter that its speed is multiplied with.</summary>
    public int SpeedParameter { get; init; }
    public StateTransition[] Transitions { get; set; } = [];
}

/// <summary>A way to another state. It opens when its time has come and all its conditions hold.</summary>
public sealed class StateTransition(string name, AnimatorState to)
{
    public const string AnyState = "AnyState";

    public string Name { get; } = name;
    public int Hash { get; } = NameHash.Of(name);
    public AnimatorState To { get; } = to;

    /// <summary>The part of the motion that must have been played, 1 for all of it; missing when it may happen at once.</summary>
    public float? After { get; init; }

    /// <summary>Seconds in which the old pose changes into the new one.</summary>
    public float Blend { get; init; }
    public StateCondition[] Conditions { get; init; } = [];
}

public enum ConditionTest
{
    Equal,
    NotEqual,
    Above,
    Below,
}

/// <param name="Parameter">Its hash. Bools and triggers are 0 or 1.</param>
public readonly record struct StateCondition(int Parameter, ConditionTest Test, float Value)
{
    internal bool Holds(float value) => Test switch
    {
        ConditionTest.Equal => value == Value,
        ConditionTest.NotEqual => value != Value,
        ConditionTest.Above => value > Value,
        _ => value < Value,
    };
}
