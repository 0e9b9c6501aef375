using Engine;

/// <summary>Shows what a reward is, or what may be in it.</summary>
public static partial class UI_RewardPopupUtility
{
    /// <param name="targetCharacterIndex">The class that gets it; 0 for that of the selected character.</param>
    /// <param name="enableLinkToContents">With the places where it is found and used.</param>
    public static UIPopup? ShowPopup(ItemClient? reward, int targetCharacterIndex, bool enableLinkToContents, SceneObject? parent) => null;
}
