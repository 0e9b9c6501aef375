using System.Collections;
using Engine;

// What the masks of tutorials need of the controls below them.
public partial class TutorialManager
{
    private const float HeldBeforeRelease = 0.1f;

    /// <summary>Where the controls are that a mask can leave free, by the name of their <c>UI_InputMaskTarget</c>. Several may share one.</summary>
    public Dictionary<string, List<Box>> InputMaskTargets { get; } = [];

    /// <summary>Lets go of a control that a mask has pressed for the player, after as long as a tap takes.</summary>
    public void ReservePointerUp(IPressTarget control, Pointer pointer) => StartRoutine(CoReleaseLater(control, pointer));

    private static IEnumerator CoReleaseLater(IPressTarget control, Pointer pointer)
    {
        yield return null;
        yield return Wait.Seconds(HeldBeforeRelease);
        yield return null;
        if (control is Component { IsLive: true })
            control.WhenReleased(pointer);
    }
}
