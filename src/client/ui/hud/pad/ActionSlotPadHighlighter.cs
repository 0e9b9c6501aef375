/*
 * Plays an effect on each listed pad button while it is ready and stops it while the button cools
 * down. The effects are indexed by action code on creation, Connect supplies the pad, and each
 * frame then compares the two. Until a pad is connected, nothing happens.
 */
using System.Numerics;
using Engine;

/// <summary>Marks the buttons that are ready, on maps that teach the pad.</summary>
public sealed class ActionSlotPadHighlighter : Component
{
    [Record]
    public sealed class HighLightComponent
    {
        public GameCommand.Button m_ActionCode;
        public UIEffectLoader m_EffectLoader = null!;
    }

    private readonly Dictionary<GameCommand.Button, UIEffectLoader> m_ActionButtonDictionary = [];
    private UI_ActionSlotPad? m_Target;

    public HighLightComponent[] m_HighlightComponent = [];

    public void Connect(UI_ActionSlotPad target) => m_Target = target;

    protected override void WhenCreated()
    {
        foreach (var highlight in m_HighlightComponent)
            m_ActionButtonDictionary[highlight.m_ActionCode] = highlight.m_EffectLoader;
    }

    protected override void EachFrame()
    {
        if (!m_Target.Exists())
            return;

        foreach (var slot in m_Target.ButtonPositions)
        {
            // An effect should play exactly when its button is not cooling, so equal values mean
            // that it is out of step. Mark thus runs on a change and not in every frame.
            if (m_ActionButtonDictionary.GetValueOrDefault(slot.actionCode) is var effect && effect.Exists() && effect.IsPlaying == slot.uiButton.IsCooling)
                Mark(slot.uiButton, effect);
        }
    }

    private static void Mark(UI_ActionSlotButton button, UIEffectLoader effect)
    {
        // Behind the picture and the name of its key.
        effect.Owner.SetParent(button.Owner);
        effect.Owner.MoveFirst();
        effect.rectTransform.Place = Vector2.Zero;
        if (button.IsCooling)
            effect.Stop();
        else
            effect.Play();
    }
}
