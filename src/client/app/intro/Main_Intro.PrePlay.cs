using System.Collections;
using Engine;

// The prologue, which every device plays once before its first login.
public sealed partial class Main_Intro
{
    private const string PrePlayScene = "PrePlay";
    private const string PrePlayMap = "Preplay_01";

    private IEnumerator CoPrePlay()
    {
        if (Preferences.Get(SystemDefine.PLAY_PREPLAY, 0) == 1 || Scenes.IndexOf(PrePlayScene) < 0)
            yield break;

        Preferences.Set(SystemDefine.PLAY_PREPLAY, 1);
        var loadingImage = m_Controls.LoadingImage.Owner;
        loadingImage.Active = true;
        yield return Scenes.Load(PrePlayScene);
        var prologue = GameAppPrePlay.instance;
        prologue.InitTable();
        yield return Scenes.Load(PrePlayMap);
        prologue.InitScene();

        var isOver = false;
        prologue.OnStartPrePlayClear += () =>
        {
            Canvas.Owner.Active = true;
            loadingImage.Active = true;
        };
        prologue.OnEndPrePlayClear += () =>
        {
            loadingImage.Active = false;
            isOver = true;
        };
        loadingImage.Active = false;
        Canvas.Owner.Active = false;
        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_TUTORIAL1_CAMP_STA);
        while (!isOver)
            yield return null;
    }
}
