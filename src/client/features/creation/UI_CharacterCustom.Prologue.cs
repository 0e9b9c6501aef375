/*
 * Leads a new character into the game, by way of its realm's film when one is due.
 * Co_IsPrologueCharacterSelect picks the film and its last part from the selected realm; without a
 * film to play it sends the character selection at once. Otherwise CoPrologueMoviePlay plays it,
 * lets VideoPlayEndedHandler bring back camera, music and frame rate, and only then sends the
 * selection.
 */
using System.Collections;
using Engine;
using Films = VideoDownloadPlayer.VideoTypes;

// The film that opens a realm for its first character.
public sealed partial class UI_CharacterCustom
{
    /// <summary>The frame rate to return to.</summary>
    private int m_currentFrame;

    public PrologueFilm m_Film;

    /// <summary>Enters the game with a new character, after its realm's film if that has not been seen.</summary>
    public void Co_IsPrologueCharacterSelect(long characterNumber)
    {
        var (film, lastPart) = UserDataStorage.AccountInfo.Value.SelectedRealm?.Index switch
        {
            SystemDefine.RealmID.Realm1 => (Films.Tarsk, 56.09f),
            SystemDefine.RealmID.Realm2 => (Films.Hollin, 65.18f),
            _ => default,
        };
        // The && binds first: a film is skipped only when PrologueRealm is not 0 and
        // ProloguePlaying is off.
        if (film == default || Configuration.PrologueRealm != 0 && !Configuration.ProloguePlaying)
            PacketFlow_Login.CS_CharacterSelect(characterNumber);
        else
            StartRoutine(CoPrologueMoviePlay(film, lastPart, characterNumber));
    }

    public void VideoPlayEndedHandler()
    {
        Main_CreateCharacter.Instance.CameraObject.Active = true;
        SoundManager.instance.PlayBGM();
        Configuration.PrologueRealm = 1;
        Device.TargetFrameRate = m_currentFrame;
    }

    /// <summary>
    /// The tuple assignment reads the old frame rate before it writes 0, so m_currentFrame holds
    /// the rate that VideoPlayEndedHandler sets again.
    /// </summary>
    private IEnumerator CoPrologueMoviePlay(Films film, float lastPart, long characterNumber)
    {
        m_Buttons.ButtonCancel.Owner.Active = false;
        (m_currentFrame, Device.TargetFrameRate) = (Device.TargetFrameRate, 0);
        yield return m_Film.CoPlay(VideoDownloadPlayer.PathOf(film), lastPart, static () =>
        {
            Main_CreateCharacter.Instance.CameraObject.Active = false;
            SoundManager.instance.StopBGM();
        });
        VideoPlayEndedHandler();
        PacketFlow_Login.CS_CharacterSelect(characterNumber);
    }
}
