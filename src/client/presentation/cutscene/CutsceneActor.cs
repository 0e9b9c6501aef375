using Engine;

namespace Brask;

/// <summary>Marks an object as an actor of a cut-scene.</summary>
public sealed class CutsceneActor : Component
{
    public int m_id;

    public int ID
    {
        get => m_id;
        set => m_id = value;
    }
}

/// <summary>Swallows the animation events of an actor that has no controller to take them.</summary>
public sealed class CutsceneAnimationEventDummyReceiver : Component
{
    public void _PlaySoundByKey() { }

    public void OnStepR() { }

    public void OnStepL() { }

    public void OnKnockStart() { }
}
