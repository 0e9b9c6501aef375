/*
 * Plays the prologue's scenes in place of the title and, if the option is set, downloads content
 * meanwhile. CoPrePlay checks and sets the preference that guards it, then hands over to
 * CoPlayPrologue, which returns once the prologue has raised OnEndPrePlayClear and a download
 * beside it has ended. GameAppPrePlay.instance is read only after its scene is loaded.
 */
using System.Collections;
using Brask.Downloader;
using Engine;

// The prologue, which every device plays once before its first login.
public sealed partial class Main_Intro
{
    private const string PrePlayScene = "PrePlay";
    private const string PrePlayMap = "Preplay_01";

    private IEnumerator CoPrePlay()
    {
        if (Preferences.Get(SystemDefine.PLAY_PREPLAY, 0) == 1)
            yield break;

        // Whatever happens in it, the next start goes on to the game.
        Preferences.Set(SystemDefine.PLAY_PREPLAY, 1);
        yield return CoPlayPrologue(m_PatchOptions.PatchAssetBundleWithGamePlaying);
    }

    /// <param name="patchesBeside">Downloads the game's content meanwhile.</param>
    public IEnumerator CoPlayPrologue(bool patchesBeside)
    {
        if (!PrologueContent.Open())
            yield break;

        var loadingImage = m_Controls.LoadingImage.Owner;
        loadingImage.Active = true;
        m_BGM.FadeTo(0, MusicFadeSeconds);
        yield return Scenes.Load(PrePlayScene);
        var prologue = GameAppPrePlay.instance;
        var isOver = false;
        prologue.OnStartPrePlayClear += () => Canvas.Owner.Active = loadingImage.Active = true;
        prologue.OnEndPrePlayClear += () =>
        {
            loadingImage.Active = false;
            m_BGM.FadeTo(1, MusicFadeSeconds);
            isOver = true;
        };
        if (prologue.Try(prologue.InitTable))
        {
            yield return Scenes.Load(PrePlayMap);
            if (prologue.Try(prologue.InitScene))
            {
                loadingImage.Active = Canvas.Owner.Active = false;
                OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_TUTORIAL1_CAMP_STA);
                if (patchesBeside)
                    yield return CoPatchBeside(prologue);
            }
        }

        // Prologue and download may end in either order: if the download took longer, isOver is
        // already true here. A failed Try leads here too, so the end event has to come in that
        // case as well.
        while (!isOver)
            yield return null;
        // Brings the window back under the title's canvas, or opens a new one if the silent
        // download gave up and destroyed it.
        if (patchesBeside)
            PatchSceneSetup(UI_DownloadProcess.ViewModes.Full, Canvas.Owner, null);
    }

    /// <summary>Downloads while the prologue is played. What fails is fetched after it.</summary>
    private IEnumerator CoPatchBeside(GameAppPrePlay prologue) => CoPatchVersionInfoAndAssetBundle(
        new(), UI_DownloadProcess.ViewModes.Simple, AssetBundleCollector.DownloadQueryTypes.DownloadWithGamePlaying,
        prologue.GetCanvasTransform(), prologue.GetSystemUILayerTransform());
}
