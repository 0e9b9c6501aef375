/*
 * Fills three kinds of main menu button from data rows and passes their clicks to the page
 * controller. A category button finds its own row by m_CategorySlotType when it starts, while list
 * entries and shortcuts are handed theirs through UpdateCategoryListItem and Init. These two keep
 * the row for the click handler, so a click before that does nothing. Both use MenuIcon to put one
 * sprite on the normal and the disabled look.
 */
using Engine;
using Bag = InventoryOfCharacter.Bag;

/// <summary>A category of the main menu.</summary>
public sealed class UI_MenuMainCategoryButtonState : UI_ButtonState
{
    public Label m_CategoryText;
    public Image m_CategoryIcon;
    public SceneObject m_SelectMark;
    public Label m_SelectText;
    public Image m_SelectIcon;
    public MainMenuCategorySlotType m_CategorySlotType;

    public void SetSelectMark(bool show) => m_SelectMark.Active = show;

    protected override void WhenStarted()
    {
        m_DisableButton.ShowIf(false);
        m_NormalButton.ShowIf(true);
        // Without a row the button stays enabled and keeps the text and icons it already has.
        if (MainMenuCategoryDataTable.instance.GetMainMenuCategoryData(m_CategorySlotType) is not { } category)
            return;

        // The selected look gets the same text and icon, so SetSelectMark has only to switch the
        // mark.
        m_CategoryText.Text = m_SelectText.Text = category.CategoryName;
        m_CategoryIcon.Sprite = m_SelectIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(category.CategoryIcon);
    }
}

/// <summary>An entry of the main menu.</summary>
public sealed class UI_MenuMainCategoryListButtonState : UI_ButtonStateWithLockText
{
    private MainMenuListData? m_CurrentMenuListData;

    public Label m_CategoryListText;
    public Image m_CategoryListIcon;
    /// <summary>Seen while the entry's bag is full.</summary>
    public SceneObject m_InventoryMaxIcon;

    public void UpdateCategoryListItem(MainMenuListData entry)
    {
        m_CurrentMenuListData = entry;
        m_CategoryListText.Text = entry.MenuName;
        MenuIcon.Show(entry.MenuIcon, m_CategoryListIcon, m_DisableButton);
        // Written in both cases, so a button given another entry loses the old mark. An entry
        // without a bag gets null from BagOf and counts as not full.
        m_InventoryMaxIcon.Active = BagOf(entry.MenuType) is { } bag && UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[bag].IsFull;
        setEventState(MenuEvents.IsNewIn(entry.MenuType));
    }

    public void OnClickMenuCategoryListItem()
    {
        if (m_CurrentMenuListData is not null)
            UIManager.instance.PageController.OnMenuContentPageOpen(m_CurrentMenuListData);
    }

    private static Bag? BagOf(MainMenuListType menuType) => menuType switch
    {
        MainMenuListType.Inventory => Bag.item,
        MainMenuListType.Rune => Bag.rune,
        MainMenuListType.Pet => Bag.pet,
        MainMenuListType.Moonstone => Bag.Moonstone,
        MainMenuListType.SoulItem => Bag.soulitem,
        _ => null,
    };
}

/// <summary>A shortcut below the main menu.</summary>
public sealed class UI_MenuMainShortcutButtonState : UI_ButtonState
{
    private MainMenuShortcutData? m_MainMenuShortcutData;

    public Image m_IconImage;
    public Label m_Text;
    [Optional] public Label? m_LockText;

    public override void OnAwake()
    {
        base.OnAwake();
        // This may call UpdateIndicator before Init has brought a row, which that method allows
        // for.
        WhileAlive.Bind(IndicatorTarget.SeasonEvent, _ => UpdateIndicator());
    }

    public void Init(MainMenuShortcutData? row)
    {
        // A null row leaves the button with whatever it showed before.
        if (row is null)
            return;

        m_MainMenuShortcutData = row;
        m_Text.Text = row.MenuName;
        MenuIcon.Show(row.Icon, m_IconImage, m_DisableButton);
        // Reads the stored row, so it must follow the assignment above.
        UpdateIndicator();
    }

    public void UpdateIndicator()
    {
        var limits = UserDataStorage.ContentLimitInfo.Value;
        // With no row yet this is false, and the lock and attention marks below are both hidden.
        var isSeasonEvent = m_MainMenuShortcutData?.MenuType == MainMenuListType.SeasonEvent;
        var isLocked = isSeasonEvent && limits.IsContentLock(E_CONTENT_TYPE.SEASON_EVENT, 0, 0);
        m_NewIndicator.ShowIf(false);
        m_eventIndicator.ShowIf(false);
        m_LockIndicator.ShowIf(isLocked);
        // The lock goes before the attention mark: a locked season event shows only the lock and
        // its text, even if the indicator asks for attention.
        m_AttentionIndicator.ShowIf(isSeasonEvent && !isLocked && IndicatorManager.GetIndicatorState(IndicatorTarget.SeasonEvent).HasFlag(IndicatorState.Attention));
        if (isLocked)
            m_LockText.Write(limits.GetLockText(E_CONTENT_TYPE.SEASON_EVENT));
    }

    public void OnClickShortcutButton()
    {
        if (m_MainMenuShortcutData is not null)
            UIManager.instance.PageController.OnMenuContentPageOpen(m_MainMenuShortcutData.MenuType);
    }
}

internal static class MenuIcon
{
    /// <summary>On a button, and on its disabled look if it has one.</summary>
    public static void Show(string spriteName, Image icon, SceneObject? disabledLook)
    {
        icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(spriteName);
        // Both objects are optional: with no disabled look, or no image on it, only the normal
        // icon changes.
        if (disabledLook.Exists() && disabledLook.Get<Image>() is var disabled && disabled.Exists())
            disabled.Sprite = icon.Sprite;
    }
}
