using Engine;

/// <summary>A page that loads a shop's window, and keeps the world's camera still while it is open.</summary>
public abstract class ShopPage<TWindow>(string screenLock) : UIPageBase where TWindow : UIBase
{
    private UIBase? m_result;

    /// <summary>Null until it has loaded.</summary>
    protected TWindow? Window => GetUI<TWindow>();

    protected override void OnOpen() => LoadUILocked<TWindow>(screenLock, OnLoadCompleted);

    protected override void OnClose()
    {
        base.OnClose();
        m_result.ShowIf(true);
        EnableCamera(true);
        Configuration.UpdateScreenResolution();
    }

    protected override void OnShow()
    {
        base.OnShow();
        EnableCamera(false);
    }

    /// <summary>The page above may need the camera for a figure.</summary>
    protected override void OnHide()
    {
        base.OnHide();
        EnableCamera(true);
    }

    /// <summary>That of a run would lie on the shop, and take the back key from it. It is back when the player leaves.</summary>
    protected void HideResult()
    {
        HideResult<UI_GameResult_Dungeon>();
        HideResult<UI_GameResult_EternalSanctum>();
        HideResult<UI_GameResult_BattleArena>();
    }

    private static void EnableCamera(bool enable)
    {
        var camera = CameraController.instance;
        if (!camera.Exists())
            return;
        (camera.Enabled, camera.LockAnimation) = (enable, !enable);
        if (enable)
            camera.API_UnlockShaker();
        else
            camera.API_LockShaker();
    }

    private void HideResult<T>() where T : UIBase
    {
        if (PacketFlow.TryGetScreen<T>(out var result) && result.Owner.Active)
            (m_result = result).Owner.Active = false;
    }

    private void OnLoadCompleted(string path, UIBase? screen)
    {
        base.OnOpen();
        if (screen is not TWindow)
        {
            Debug.LogError($"{path} is no {typeof(TWindow).Name}.");
            m_parent.BackTo();
            return;
        }

        DisableSceneRenderToTexture();
        screen.ShowIf(true);
        HideResult();
        EnableCamera(false);
    }
}

public sealed class UIPage_Shop() : ShopPage<UI_Shop>(ScreenLockKeys.OPEN_SHOP)
{
    public override TextEnum GetTitleTextKey() => TextEnum.ShopManager_100112;

    public override CurrencyType[] GetViewingCurrencyTypes() => Window.Exists() && Window.CurrentTab is { } tab ? tab.GetTopbarDisplayCurrencyTypes() : [];

    public bool IsInitShopUI() => Window.Exists() && UI_Shop.IsInitShopUI;

    public void ChangeTabByShopCategoryType(ShopCategoryTypes shopCategoryType, int subCategoryType)
    {
        // The run may have ended while he was in the shop.
        HideResult();
        if (Window.Exists())
            Window.ChangeTabByShopCategoryType(shopCategoryType, subCategoryType);
    }
}

public sealed class UIPage_TownShop() : ShopPage<UI_Town_Shop>(ScreenLockKeys.OPEN_TOWN_SHOP)
{
    public override TextEnum GetTitleTextKey() => TextEnum.TOWN_SHOP_UI_TEXT_05;
}

/// <summary>The screen of a shop's page. The back key leaves the page.</summary>
public abstract class ShopWindow : PageScreen
{
}
