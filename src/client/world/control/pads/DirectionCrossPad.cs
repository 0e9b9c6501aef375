/*
 * Shows the arrows that fit an aim type and turns their pointer events into button commands for
 * the one listener that SetListener keeps, while SetAimType picks the visible arrows through
 * SetPad.
 */
using Engine;
using AimType = ControllableObjectDataRecord.AimType;
using Button = GameCommand.Button;

/// <summary>Four arrows that aim a boarded object in steps.</summary>
[PlainTemplate(false)]
public sealed class DirectionCrossPad : UIBase
{
    /// <summary>
    /// The template binds these as plain numbers, counted on from -1: eTopDown is 0, eLeftUp is 7.
    /// Inserting or reordering a member would make a bound arrow send another command.
    /// </summary>
    public enum ePointerEvent
    {
        eNone = -1,
        eTopDown, eTopUp,
        eRightDown, eRightUp,
        eBottomDown, eBottomUp,
        eLeftDown, eLeftUp,
    }

    public SceneObject m_BG;
    public SceneObject m_TopPad;
    public SceneObject m_BottomPad;
    public SceneObject m_LeftPad;
    public SceneObject m_RightPad;

    private InputListenBehaviourDirectionPad? m_D_PadListener;

    /// <summary>
    /// A listener of another kind becomes null in the cast, and presses are then dropped without a
    /// word.
    /// </summary>
    public void SetListener(InputListenBehaviourBase? listener) => m_D_PadListener = listener as InputListenBehaviourDirectionPad;

    public void SetAimType(AimType type)
    {
        // eCross shows the background and all four arrows, eWidth only left and right. Another
        // type leaves the pads as they are.
        var isCross = type == AimType.eCross;
        if (isCross || type == AimType.eWidth)
            SetPad(isCross, isCross, isCross, left: true, right: true);
    }

    public void SetPad(bool bg, bool top, bool bottom, bool left, bool right) =>
        (m_BG.Active, m_TopPad.Active, m_BottomPad.Active, m_LeftPad.Active, m_RightPad.Active) = (bg, top, bottom, left, right);

    /// <param name="val">An <see cref="ePointerEvent"/>, as the template binds it to each arrow.</param>
    public void OnPointerEvent(int val) => m_D_PadListener?.OnInputUIActionOn((ePointerEvent)val switch
    {
        ePointerEvent.eTopDown => Button.CrossPadForward,
        ePointerEvent.eRightDown => Button.CrossPadRotateRight,
        ePointerEvent.eBottomDown => Button.CrossPadBackWard,
        ePointerEvent.eLeftDown => Button.CrossPadRotateLeft,
        ePointerEvent.eTopUp or ePointerEvent.eRightUp or ePointerEvent.eBottomUp or ePointerEvent.eLeftUp => Button.CrossPadRelease,
        _ => Button.None,
    });
}
