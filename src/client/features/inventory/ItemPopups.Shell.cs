/*
 * Offers static entry points for two item popups; their bodies are empty, so a call changes
 * nothing.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_UniqueRewardItem_Popup : UIBase
{
    public static void Show(ItemClient item) { }
}

[PlainTemplate(false)]
public partial class UI_ItemCombine_Popup : UIBase
{
    public static void TryCombineItem(InvenItemClient item) { }
}
