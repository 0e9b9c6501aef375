using Engine;
using TouchTypes = TutorialEventInputMaskData.TutorialEventInputMaskTouchTypes;

// Which presses pass, and to whom.
public sealed partial class UI_InputMask : IPressTarget, IClickTarget
{
    private static readonly List<Graphic> uiRaycastResultCache = [];

    private TouchTypes m_TouchType;

    /// <summary>The control that was pressed through the mask and is to be let go.</summary>
    private (SceneObject Control, Pointer Pointer)? m_Held;

    /// <summary>The keys of the control under the hole, and the one of them that is down.</summary>
    private Key[] m_Keys = [];
    private Key? m_HeldKey;

    private bool PassesPresses => m_TouchType is TouchTypes.Region or TouchTypes.RegionAtMouseDown;

    public override bool LetsPass(Key key) => PassesPresses && !IsAskingToSkip && m_Keys.Contains(key);

    public void WhenPressed(Pointer pointer)
    {
        var control = FindUnmaskedControl(pointer);
        if (!control.Exists())
            return;

        if (m_TouchType == TouchTypes.RegionAtMouseDown)
        {
            Pointers.PassClick(control, pointer);
            End(cancel: false);
            return;
        }

        var pressed = Pointers.PassPress(control, pointer);
        if (!pressed.Exists())
            return;

        var triggers = pressed.Get<PointerTriggers>();
        if (!triggers.Exists() || !triggers.TakesPointer(PointerEvent.Press))
        {
            m_Held = (pressed, pointer);
            return;
        }

        // It acts while it is held, such as the attack, and has begun to. The release follows when the mask has gone.
        foreach (var component in pressed.Components)
        {
            if (component is IPressTarget target)
                TutorialManager.instance.ReservePointerUp(target, pointer);
        }
        End(cancel: false);
    }

    public void WhenReleased(Pointer pointer) => LetGo();

    public void WhenClicked(Pointer pointer)
    {
        switch (m_TouchType)
        {
            case TouchTypes.Entire:
            case TouchTypes.RegionNoButton when IsOnHole(pointer) && (!m_AreaMaskCenter.IsLive || m_AreaMaskCenter.Box.IsAt(pointer.Position)):
                End(cancel: false);
                break;
            case TouchTypes.Region when FindUnmaskedControl(pointer) is var control && control.Exists():
                Pointers.PassClick(control, pointer);
                End(cancel: false);
                break;
        }
    }

    /// <summary>A key has done its work when it is up again.</summary>
    private void FollowKeys()
    {
        // A short tap may be down and up within one frame, in which the game takes it.
        if (m_HeldKey is { } held && !IsAskingToSkip && !Input.Held(held))
        {
            End(cancel: false);
            return;
        }

        foreach (var key in m_Keys)
        {
            if (Input.Pressed(key))
                m_HeldKey = key;
        }
    }

    private void LetGo()
    {
        if (m_Held is { } held)
            Pointers.PassRelease(held.Control, held.Pointer);
        m_Held = null;
    }

    private bool IsOnHole(Pointer pointer) => pointer.PressedHit is var hit && hit.Exists() && hit.Name == m_AreaMaskCenter.Owner.Name;

    /// <summary>The uppermost control under the hole; missing if the press was beside the hole.</summary>
    private SceneObject? FindUnmaskedControl(Pointer pointer)
    {
        if (!PassesPresses || !IsOnHole(pointer))
            return null;

        uiRaycastResultCache.Clear();
        CanvasSystem.Running!.HitsAt(pointer.Position, uiRaycastResultCache);
        var hit = uiRaycastResultCache.Find(hit => !hit.Owner.IsIn(Owner) && IsControl(hit.Owner));
        uiRaycastResultCache.Clear();
        return hit.Exists() && Overlaps(hit.Box, m_AreaMaskCenter.Box) ? hit.Owner : null;
    }

    /// <summary>It takes clicks itself, or is a target that is pressed in another way, such as the stick.</summary>
    private static bool IsControl(SceneObject item) => Pointers.Takes<IClickTarget>(item, PointerEvent.Click) || item.Get<UI_InputMaskTarget>().Exists();
}
