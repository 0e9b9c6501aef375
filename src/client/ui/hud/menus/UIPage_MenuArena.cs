/// <summary>The page of the battle menu.</summary>
public sealed class UIPage_MenuArena : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_MenuArena_100100;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_MenuArena>().Owner.Reactivate();
    }
}
