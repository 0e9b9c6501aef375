/*
 * Opens the moonstone page, plainly or for one kind of development. A goal's action comes in
 * through ExecuteShortcutImpl, is turned into a development type and ends in one of the two open
 * methods. If the page is already showing, it is switched in place instead of being opened again.
 */
using static CONTENTS_ACTION;

// The ways into the moonstone page.
public sealed partial class MoonstoneManager
{
    public enum DevelopTypes
    {
        /// <summary>
        /// Must be given explicitly, since the default value of the type is Completion.
        /// </summary>
        None = -1,
        Completion = 0,
        Upgrade = 1,
        BonusEnchant = 2,
    }

    public static bool IsMoonstoneContentsLocked => UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.MOONSTONE, 0, 0);

    /// <summary>Leads from a goal to where it is done.</summary>
    public static void ExecuteShortcutImpl(CONTENTS_ACTION contentsAction)
    {
        if (contentsAction == MOONSTONE_GET_RARITY)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_MOONSTONE_MSG_99);
        else if (contentsAction is MOONSTONE_GET or MOONSTONE_GET_GRADE)
            OpenMoonstoneImpl();
        else
            OpenMoonstoneDevelopmentImpl(GetDevelopType(contentsAction));
    }

    /// <summary>
    /// An action without a development of its own gives None, which OpenMoonstoneDevelopmentImpl
    /// refuses, so the shortcut then opens nothing.
    /// </summary>
    public static DevelopTypes GetDevelopType(CONTENTS_ACTION contentsAction) => contentsAction switch
    {
        MOONSTONE_GROW_COMPLETION_COUNT => DevelopTypes.Completion,
        MOONSTONE_GROW_UPGRADE_COUNT or MOONSTONE_GROW_UPGRADE_SUCCESS_COUNT or MOONSTONE_GROW_UPGRADE_FAIL_COUNT => DevelopTypes.Upgrade,
        MOONSTONE_BONUS_ENCHANT_COUNT or MOONSTONE_BONUS_ENCHANT_SUCCESS_COUNT or MOONSTONE_BONUS_ENCHANT_FAIL_COUNT => DevelopTypes.BonusEnchant,
        _ => DevelopTypes.None,
    };

    public static bool OpenMoonstoneImpl()
    {
        // A page that is already showing keeps its development mode.
        if (UIManager.instance.PageController.CurrentPage is not UIPage_Moonstone)
            OpenPage(DevelopTypes.None);
        return true;
    }

    public static bool OpenMoonstoneDevelopmentImpl(DevelopTypes developType)
    {
        if (developType == DevelopTypes.None)
            return false;

        if (UIManager.instance.PageController.CurrentPage is UIPage_Moonstone page)
            page.SetDevelopmentMode(developType);
        else
            OpenPage(developType);
        return true;
    }

    private static void OpenPage(DevelopTypes developType)
    {
        // Set before the page opens, and for None too, so that it replaces the type of an earlier
        // opening.
        UIPage_Moonstone.SetInitialDevelopmentType(developType);
        UIManager.instance.PageController.Open<UIPage_Moonstone>();
    }
}
