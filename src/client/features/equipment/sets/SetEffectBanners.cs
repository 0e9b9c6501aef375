using Engine;

/// <summary>Names an item set for a moment, with how many of its pieces are collected.</summary>
public abstract class UI_SetEffectBanner : UIBase, IBannerAbovePages
{
    private const float Seconds = 2.5f;

    public Label m_Text;

    /// <summary>In place of the last one.</summary>
    public static void Show<T>(int index) where T : UI_SetEffectBanner => GameApp.instance.OpeningQueue.ShowBanner<T>(() =>
    {
        UIManager.instance.Delete<T>();
        UIManager.instance.New<T>().UpdateView(index);
    });

    public void UpdateView(int index)
    {
        var sets = ItemSetDataTable.instance;
        m_Text.Text = $"{sets.GetSetItem(index)?.ItemSetName}[{ItemSetIndicatorInformation.CountPieces(index)}/{sets.GetSetItems(index).Count}]";
        m_Text.Color = ItemDataTable.GetGradeColor(sets.GetGradeAtSetGroupData(index), E_ITEM_SUB_TYPE.NONE);
    }

    protected override void WhenStarted() => After(Seconds, Close);
}

/// <summary>Another set's bonus counts.</summary>
public sealed class UI_ChangedSetEffect : UI_SetEffectBanner;

/// <summary>A set has enough pieces for its first bonus.</summary>
public sealed class UI_NewSetEffect : UI_SetEffectBanner;
