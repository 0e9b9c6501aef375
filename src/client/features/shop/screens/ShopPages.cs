using Engine;

/// <summary>A page that loads a shop's window, and keeps the world's camera still while it is open.</summary>
public abstract class ShopPage<TWindow>(string screenLock) : UIPageBase where TWindow : UIBase
{
    /// <summary>Null until it has loaded.</summary>
    protected TWindow? Window => GetUI<TWindow>();

    protected override void OnOpen() => LoadUILocked<TWindow>(screenLock, OnLoadCompleted);

    protected override void OnClose()
    {
        base.OnClose();
        EnableWorld(true);
        Configuration.ScreenResolution = Configuration.ScreenResolution;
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

    private static void EnableWorld(bool enable)
    {
        ShowResultScreen<UI_GameResult_Dungeon>(enable);
        ShowResultScreen<UI_GameResult_EternalSanctum>(enable);
        ShowResultScreen<UI_GameResult_BattleArena>(enable);
        EnableCamera(enable);
    }

    private static void EnableCamera(bool enable)
    {
        if (Loaded.First<Main_Lobby>() is var lobby && lobby.Exists())
        {
            lobby.m_Properties.CameraContainer.Active = enable;
            return;
        }

        var camera = CameraController.instance;
        if (!camera.Exists())
            return;
        (camera.Enabled, camera.LockAnimation) = (enable, !enable);
        if (enable)
            camera.API_UnlockShaker();
        else
            camera.API_LockShaker();
    }

    /// <summary>It would lie on the shop, and take the back key from it.</summary>
    private static void ShowResultScreen<T>(bool show) where T : UIBase => UIManager.instance.GetLoadedUI<T>().ShowIf(show);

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
        EnableWorld(false);
    }
}

public sealed class UIPage_Shop() : ShopPage<UI_Shop>(ScreenLockKeys.OPEN_SHOP)
{
    public override TextEnum GetTitleTextKey() => TextEnum.ShopManager_100112;

    public override CurrencyType[] GetViewingCurrencyTypes() => Window.Exists() && Window.CurrentTab is { } tab ? tab.GetTopbarDisplayCurrencyTypes() : [];

    public bool IsInitShopUI() => Window.Exists() && UI_Shop.IsInitShopUI;

    public void ChangeTabByShopCategoryType(ShopCategoryTypes shopCategoryType, int subCategoryType)
    {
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
