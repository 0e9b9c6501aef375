/*
 * Takes an item box's rewards and a teardown call, keeping no state.
 */
using Engine;

public partial class UI_RewardPopupDetail : BComponent
{
    public void ItemBoxInfoShow(List<RewardItem> rewards, bool enableLinkToContents, SceneObject? parent) { }

    public void SetDestroy() { }
}
