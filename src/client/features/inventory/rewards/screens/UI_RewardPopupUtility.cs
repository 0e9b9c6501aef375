using Brask;
using Engine;

/// <summary>Shows what a reward is, or what may be in it. Each operation gives null when there is nothing to show.</summary>
public static class UI_RewardPopupUtility
{
    /// <param name="targetCharacterIndex">The class that gets it; 0 for that of the selected character.</param>
    /// <param name="enableLinkToContents">With the places where it is found and used.</param>
    public static UIPopup? ShowPopup(ItemClient? reward, int targetCharacterIndex, bool enableLinkToContents, SceneObject? parent) =>
        Entries(reward, targetCharacterIndex) switch
        {
            null => null,
            [var only] => UI_RewardPopup.Show(only, enableLinkToContents, parent),
            var entries => UI_RewardPopupDetail.Show(entries, parent.Exists(), null),
        };

    public static UIPopup? ShowPopup(ItemClient? reward, UIFrame.Layer layer) => MoveTo(ShowPopup(reward, 0, true, null), layer);

    public static UIPopup? ShowPopupLayer(ItemClient? reward, UIFrame.Layer layer) => Entries(reward, 0) switch
    {
        null => null,
        [_] => UI_RewardPopup.Show(reward, true, null),
        var entries => UI_RewardPopupDetail.ShowLayer(entries, layer),
    };

    public static UIPopup? ShowPopupFixLayer(ItemClient? reward, UIFrame.Layer layer) => MoveTo(ShowPopupLayer(reward, layer), layer);

    public static bool CanShow(RewardItem reward) => reward.info is not { Type: E_REWARD_TYPE.REWARD_RANDOM, RefIndex: 0 };

    public static List<RewardItem> Expand(RewardInformation info, int characterIndex = 0) =>
        RewardItem.CreateRewardItems(info, characterIndex != 0 ? characterIndex : CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true);

    /// <summary>The screen of a quest's reward lies above the popups. Behind a page, or while a fight keeps it aside, nothing there is seen.</summary>
    public static void RaiseOverQuestReward(UIPopup popup)
    {
        if (UIManager.instance.GetLoadedUI<UI_Quest_Reward_Edit>() is var screen && screen.Exists() && screen.Owner.Active && UIManager.IsInView(screen))
            popup.Owner.SetParent(screen.Owner.Parent);
    }

    public static UIPopup? MoveTo(UIPopup? popup, UIFrame.Layer layer)
    {
        if (popup.Exists())
            popup.Owner.SetParent(UIManager.instance.GetLayerTransform(layer, layer == UIFrame.Layer.USER ? UIFrame.SubLayer.POPUP : UIFrame.SubLayer.NONE).Owner);
        return popup;
    }

    private static List<RewardItem>? Entries(ItemClient? item, int characterIndex)
    {
        if (item is not RewardItem reward || !CanShow(reward))
            return null;
        return reward.info.Type == E_REWARD_TYPE.NONE || reward.info.Type.IsReturnSingleItem() ? [reward] : Expand(reward.info, characterIndex);
    }
}
