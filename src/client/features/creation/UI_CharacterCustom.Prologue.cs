using System.Collections;
using Engine;

// The film that opens a realm for its first character.
public sealed partial class UI_CharacterCustom
{
    private const string FilmFile = "video0{0}.mp4";
    private const int PreparationSeconds = 5, LastFrames = 3;

    /// <summary>Where the first press of the skip button leads, in seconds.</summary>
    private float m_skiptime;

    /// <summary>The frame rate to return to.</summary>
    private int m_currentFrame;
    private ulong m_TotalFrame;
    private bool m_FinishVideoPlay, m_HasVideoFailed;
    private long m_newCharacter;

    /// <summary>Shows the film's picture.</summary>
    public SceneObject m_VideoRenderGroup;

    /// <summary>Its sound comes from the source beside it.</summary>
    public VideoPlayer m_VideoPlayer;

    /// <summary>The first press leads to the film's last part, the next one ends it.</summary>
    public void OnCickSkipButton()
    {
        if (m_VideoPlayer.Time < m_skiptime)
        {
            m_VideoPlayer.Time = m_skiptime;
            return;
        }

        m_FinishVideoPlay = true;
        m_VideoPlayer.Frame = (long)m_TotalFrame;
        m_VideoPlayer.Stop();
    }

    /// <summary>Enters the game with a new character, after its realm's film if that has not been seen.</summary>
    public void Co_IsPrologueCharacterSelect(long characterNumber)
    {
        var (film, skipTo) = UserDataStorage.AccountInfo.Value.SelectedRealm?.Index switch
        {
            SystemDefine.RealmID.Realm1 => (3, 56.09f),
            SystemDefine.RealmID.Realm2 => (2, 65.18f),
            _ => default,
        };
        if (film == 0 || Configuration.PrologueRealm != 0 && !Configuration.ProloguePlaying)
        {
            PacketFlow_Login.CS_CharacterSelect(characterNumber);
            return;
        }

        m_skiptime = skipTo;
        m_VideoPlayer.Url = Path.Combine(UtilCode.ApplicationSupportPath, SystemDefine.DOWNLOADABLE_ASSET_DATA_PATH, string.Format(FilmFile, film));
        (m_currentFrame, Device.TargetFrameRate) = (Device.TargetFrameRate, 0);
        StartRoutine(CoPrologueMoviePlay(characterNumber));
    }

    public IEnumerator CoPrologueMoviePlay(long characterNumber)
    {
        m_Buttons.ButtonCancel.Owner.Active = false;
        (m_newCharacter, m_HasVideoFailed) = (characterNumber, false);
        m_VideoPlayer.OnError.Remove(OnVideoError);
        m_VideoPlayer.OnError.Add(OnVideoError);
        m_VideoPlayer.Owner.Active = true;
        m_VideoPlayer.Sound = m_VideoPlayer.Owner.Get<SoundSource>();
        m_VideoPlayer.Prepare();
        for (var waited = 0; !m_VideoPlayer.IsPrepared && !m_HasVideoFailed; waited++)
        {
            if (waited == PreparationSeconds)
            {
                EndFilm();
                yield break;
            }
            yield return Wait.Seconds(1);
        }
        if (m_HasVideoFailed)
            yield break;

        Main_CreateCharacter.Instance.CameraObject.Active = false;
        m_TotalFrame = Math.Max(m_VideoPlayer.FrameCount, LastFrames) - LastFrames;
        m_FinishVideoPlay = false;
        m_VideoPlayer.Play();
        SoundManager.instance.StopBGM();
        m_Buttons.ButtonSkip.Owner.Active = true;
        yield return Wait.EndOfFrame;
        m_VideoRenderGroup.Active = true;
        while (!m_HasVideoFailed)
        {
            if (m_FinishVideoPlay || m_VideoPlayer.Frame >= (long)m_TotalFrame)
            {
                EndFilm();
                yield break;
            }
            if (!m_VideoPlayer.IsPlaying)
                m_VideoPlayer.Play();
            yield return null;
        }
    }

    public void VideoPlayEndedHandler()
    {
        SoundManager.instance.PlayBGM();
        Configuration.PrologueRealm = 1;
        m_Buttons.ButtonSkip.Owner.Active = false;
        Device.TargetFrameRate = m_currentFrame;
    }

    private void OnVideoError(string problem)
    {
        CrashReporter.instance.Log($"{m_VideoPlayer.Url}: {problem}");
        m_HasVideoFailed = true;
        EndFilm();
    }

    private void EndFilm()
    {
        VideoPlayEndedHandler();
        PacketFlow_Login.CS_CharacterSelect(m_newCharacter);
    }
}
