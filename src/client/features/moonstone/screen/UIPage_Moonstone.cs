/*
 * Hosts the UI_Moonstone screen and makes the title and the back step follow its development mode.
 * Opening loads the screen, and only OnLoadComplete finishes the opening and passes on the
 * requested development. That request is static, so it can be set before the page exists.
 */
using Engine;
using DevelopTypes = MoonstoneManager.DevelopTypes;

/// <summary>The moonstone pages and the bag of moonstones.</summary>
public sealed class UIPage_Moonstone : UIPageBase
{
    private static DevelopTypes InitialDevelopType = DevelopTypes.None;

    private UI_Moonstone? m_MoonstoneUI;

    /// <summary>
    /// False until the screen has loaded, so titles and the back step then behave as for the board.
    /// </summary>
    private bool IsDeveloping => m_MoonstoneUI.Exists() && m_MoonstoneUI.IsDevelopmentMode;

    public override TextEnum GetTitleTextKey() => IsDeveloping ? TextEnum.UI_MOONSTONE_MSG_81 : TextEnum.UI_MOONSTONE_MSG_01;

    protected override TextEnum GetPrevTitleTextKey() => IsDeveloping ? TextEnum.UI_MOONSTONE_MSG_01 : base.GetPrevTitleTextKey();

    /// <param name="developType">What the page opens on, once; its board for <see cref="DevelopTypes.None"/>.</param>
    public static void SetInitialDevelopmentType(DevelopTypes developType) => InitialDevelopType = developType;

    public void SetDevelopmentMode(DevelopTypes developType)
    {
        if (developType != DevelopTypes.None && m_MoonstoneUI.Exists())
            m_MoonstoneUI.SetDevelopmentStart(developType);
    }

    /// <summary>Leaves the development first, and then the page.</summary>
    public void HandlePrevEvent()
    {
        // While a development is busy, CloseMoonstoneDevelopment returns without closing, and the
        // page stays as well.
        if (IsDeveloping)
            m_MoonstoneUI!.CloseMoonstoneDevelopment();
        else
            m_parent.BackTo();
    }

    protected override void OnOpen()
    {
        LoadUILocked<UI_Moonstone>(ScreenLockKeys.LOAD_MOONSTONE_WAIT, OnLoadComplete);
        OnPrevEvent = HandlePrevEvent;
    }

    private void OnLoadComplete(string path, UIBase screen)
    {
        // Held back from OnOpen until the screen has been loaded.
        base.OnOpen();
        m_MoonstoneUI = screen as UI_Moonstone;
        SetDevelopmentMode(InitialDevelopType);
        // The request is static and would otherwise apply to the next opening too.
        InitialDevelopType = DevelopTypes.None;
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterMoon);
    }
}
