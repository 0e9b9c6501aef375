namespace Engine;

/// <summary>Other motions in place of those of a state machine, for one animator or for several.</summary>
public class MotionOverrides : Asset
{
    private readonly Dictionary<Motion, Motion> replacements = [];

    public MotionOverrides(StateMachine machine) => (Machine, Name) = (machine, machine.Name);

    public StateMachine Machine { get; }

    /// <summary>Asked for the motions that have no replacement here.</summary>
    public MotionOverrides? Below { get; init; }

    /// <summary>The replacement for all motions of a name; missing where the machine's own is played.</summary>
    public Motion? this[string name]
    {
        get
        {
            foreach (var motion in Machine.Motions)
            {
                if (motion.Name == name)
                    return replacements.GetValueOrDefault(motion);
            }
            return null;
        }
        set
        {
            foreach (var motion in Machine.Motions)
            {
                if (motion.Name == name)
                    Replace(motion, value);
            }
        }
    }

    public void Replace(Motion motion, Motion? by)
    {
        if (by.Exists())
            replacements[motion] = by;
        else
            replacements.Remove(motion);
    }

    public void Clear() => replacements.Clear();

    internal Motion For(Motion motion)
    {
        if (!IsDestroyed && replacements.TryGetValue(motion, out var replacement) && replacement.Exists())
            return replacement;
        return Below.Exists() ? Below.For(motion) : motion;
    }
}
