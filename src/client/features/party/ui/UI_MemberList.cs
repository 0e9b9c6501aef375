using Engine;

/// <summary>A list of the side panel whose entries open a menu beside them. A tap anywhere else closes it.</summary>
[PlainTemplate(false)]
public abstract class UI_MemberList : UIBase
{
    public SceneObject m_friendAbleGO;
    public SceneObject m_friendDisableGO;
    public Button m_AddFriendBtn;
    public Button m_CharacterDetailBtn;

    /// <summary>The release of the pointer in this frame is the tap that opened the menu.</summary>
    protected bool m_SelectCurFrame;

    /// <summary>The second press of a double click is no tap elsewhere.</summary>
    private bool m_isPressed;

    /// <param name="characterNumber">Null for a bot.</param>
    protected void UpdateMenuButtons(long? characterNumber)
    {
        var canBefriend = characterNumber is { } number &&
            FriendManager.instance.GetFriendInfoByCharacterNumber(number) is null && DomainManager.instance.IsUserSameServerAsPlayer(number);
        m_AddFriendBtn.Interactable = m_friendAbleGO.Active = canBefriend;
        m_friendDisableGO.Active = !canBefriend;
        m_CharacterDetailBtn.Interactable = PlayerSide.Player is var player && player.Exists() && !player.Controllers.LivingObjectUtilityController.IsDead();
    }

    /// <summary>Moves a menu, which hangs by its upper left corner, to the upper right corner of the entry.</summary>
    protected static void ShowBeside(SceneObject menu, Box entry)
    {
        var box = Box.Of(menu);
        menu.Active = true;
        box.Place += box.FromScreen(entry.ToScreen(entry.Rect.Max));
    }

    protected abstract void OnTapElsewhere();

    protected override void EachLateFrame()
    {
        if (Input.Pressed(MouseButtons.Left))
            m_isPressed = CanvasSystem.Running!.Pointers.Active.Any(static pointer => pointer.IsDown);
        if (!m_SelectCurFrame && m_isPressed && Input.Released(MouseButtons.Left))
            OnTapElsewhere();
        m_SelectCurFrame = false;
    }
}
