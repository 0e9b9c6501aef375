using Engine;

[PlainTemplate(false)]
public partial class UI_RewardItem_Popup : UIBase
{
    public static void DisplayReward(RewardToInvenResult result, long itemIndex, Action? closeCallback) => closeCallback?.Invoke();
}

[PlainTemplate(false)]
public partial class UI_UniqueRewardItem_Popup : UIBase
{
    public static void Show(ItemClient item) { }
}

public partial class UI_ItemInfoPopupBoth
{
    public static void HideAll() { }

    public static void ShowLeft(ItemClient item, bool showAllButton) { }

    public static void NotifyValueChanged(int serial, int count) { }
}

[PlainTemplate(false)]
public partial class UI_ItemCombine_Popup : UIBase
{
    public static void TryCombineItem(InvenItemClient item) { }
}
