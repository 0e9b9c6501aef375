/*
 * Stretches and turns an image between two job buttons, following them as they move.
 * SetAwakenJobButtonStates supplies the pair; until then EachFrame does nothing and both images
 * stay off. The lit state is worked out again whenever an end moves and whenever the awakening
 * event fires.
 */
using System.Numerics;
using Engine;

/// <summary>Joins a job button to the one that it follows. It is lit where the character has come along.</summary>
public sealed class UI_AwakenJobLine : BComponent
{
    private UI_AwakenJobButtonState? m_Parent, m_Child;
    /// <summary>
    /// The ends as last laid out, kept so that EachFrame can skip the work while nothing moves.
    /// </summary>
    private (Vector2 Parent, Vector2 Child) m_Ends;

    public Image m_OffImage, m_OnImage;

    public void SetAwakenJobButtonStates(UI_AwakenJobButtonState parent, UI_AwakenJobButtonState child)
    {
        (m_Parent, m_Child) = (parent, child);
        SetActiveObject(true);
    }

    public void UpdateLineState()
    {
        if (m_Parent.Exists() && m_Child.Exists() && CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            m_OnImage.Enabled = UtilCode.IsContainCharIndexInLineUp(character.CharacterTableIndex, m_Child.CharacterIndex);
    }

    protected override void WhenCreated()
    {
        m_OffImage.Enabled = m_OnImage.Enabled = false;
        WhileAlive.Add(PacketFlow_Awaken.On_SC_ChracterAwaken, OnCharacterAwaken);
    }

    protected override void EachFrame()
    {
        if (!m_Parent.Exists() || !m_Child.Exists())
            return;

        m_OffImage.Enabled = true;
        var ends = (Parent: CenterOf(m_Parent), Child: CenterOf(m_Child));
        if (ends == m_Ends)
            return;

        m_Ends = ends;
        // Points from the child to the parent, which is why the line is placed at the child's
        // centre. Half the child's height comes off the length: centres 200 apart and a button 80
        // high give 160.
        var way = ends.Parent - ends.Child;
        rectTransform.Place = ends.Child;
        rectTransform.Height = way.Length() - m_Child.rectTransform.Height / 2;
        // The angle that turns straight up onto the way to the parent: (0, 100) gives 0 degrees,
        // (100, 0) gives -90 and (-100, 0) gives 90.
        Owner.LocalAngles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(-way.X, way.Y)));
        UpdateLineState();
    }

    /// <summary>
    /// The buttons sit in different layers, so both centres go through screen space into the space
    /// of this line's own parent, where they can be compared.
    /// </summary>
    private Vector2 CenterOf(BComponent button) => rectTransform.Above!.FromScreen(button.rectTransform.ToScreen(Vector2.Zero));

    private void OnCharacterAwaken(int awakenCharacterIndex) => UpdateLineState();
}
