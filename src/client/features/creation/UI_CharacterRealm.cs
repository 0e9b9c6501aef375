/*
 * Lets the player pick one of two realms and go on with it. WhenEnabled clears the picture, marks
 * restricted and recommended realms, and outside pre-play repeats the pick saved in the prologue.
 * Pick keeps the choice in UIPage_CreateCharacter.VisibleRealmIndex, where a negative value means
 * none, and OnClickNext reads it from there. In pre-play that starts the prologue; otherwise
 * AskForRealm gets EnterRealm as its callback, which opens the create window.
 */
using Engine;

/// <summary>The choice between the two realms: for the characters of an account, or for the prologue of a new player.</summary>
public sealed class UI_CharacterRealm : UIPopup
{
    [Record]
    public sealed class Realm
    {
        /// <summary>Shown around the realm that is picked.</summary>
        public SceneObject selectEffect;

        /// <summary>It takes no new characters.</summary>
        public SceneObject uiLimit;
        public SceneObject uiRecommend;

        public void Select(bool isSelected) => selectEffect.Active = isSelected;

        /// <summary>
        /// The limit mark is more than a picture: Pick reads it to turn a restricted realm down. A
        /// recommended realm is marked only while there is a reward for it.
        /// </summary>
        public void SetCreateInfo(UserCreateStatus status)
        {
            uiLimit.Active = status == UserCreateStatus.RESTRICTED;
            uiRecommend.Active = status == UserCreateStatus.RECOMMENDED && UI_CharacterCreate_Realm.HasRecommendReward;
        }
    }

    private static readonly Color TarskTint = Color.FromRgb(0x1EA0E6), HollinTint = Color.FromRgb(0xE6823C);

    /// <summary>
    /// Set by InitAllowRealmCreate and NONE when no realm is marked as recommended; it tells whose
    /// reward to show.
    /// </summary>
    private E_REALM m_recommendRealm;

    /// <summary>Shown as long as none is picked.</summary>
    public SceneObject effectNone;

    /// <summary>Takes the colour of the realm that is picked.</summary>
    public Image backImage;
    public Button nextButton;
    public Realm realmVesmor = new();
    public Realm realmCalidre = new();
    public SceneObject buttonShowRecommendReward;

    public void OnClickRealmVesmor() => Pick(E_REALM.TARSK, realmVesmor, realmCalidre, TarskTint);

    public void OnClickRealmCalidre() => Pick(E_REALM.HOLLIN, realmCalidre, realmVesmor, HollinTint);

    public void OnClickNext()
    {
        var realm = UIPage_CreateCharacter.VisibleRealmIndex;
        if (realm < 0)
            return;

        if (GameAppPrePlay.IsPrePlay)
        {
            UIPage_CreateCharacter.VisibleRealmIndex = -1;
            // PickAsInPrologue reads this value later, so the realm played in the prologue is
            // already picked when the account chooses one.
            Preferences.Set(SystemDefine.PREPLAY_REALM, realm);
            GameAppPrePlay.instance.StartPrePlayWithRealm(realm == SystemDefine.RealmID.Realm1 ? E_REALM.TARSK : E_REALM.HOLLIN);
            return;
        }

        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_CAMPSEL_COMP);
        UI_CharacterCreate_Realm.AskForRealm(realm, EnterRealm);
    }

    /// <summary>Back to the login.</summary>
    public void OnClickPrev()
    {
        UIPage_CreateCharacter.VisibleRealmIndex = -1;
        UserDataStorage.AccountInfo.Value.Logout();
    }

    public void OnClickShowRecommendReward() => UI_CharacterCreate_Realm.ShowRecommendReward((int)m_recommendRealm);

    /// <summary>
    /// In pre-play there is no logging out, so the button is left unanswered.
    /// </summary>
    public override bool OnDownBackButton()
    {
        if (GameAppPrePlay.IsPrePlay)
            return false;

        OnClickPrev();
        return true;
    }

    public void InitAllowRealmCreate()
    {
        if (!GameAppPrePlay.IsPrePlay)
        {
            var statuses = UIManager.instance.CharacterCreateRealmStatus;
            // A realm without an entry gets the default status.
            realmVesmor.SetCreateInfo(statuses.GetValueOrDefault((int)E_REALM.TARSK));
            realmCalidre.SetCreateInfo(statuses.GetValueOrDefault((int)E_REALM.HOLLIN));
        }

        // Read from the marks just set. If both realms are recommended, Vesmor's side wins, and
        // its reward is shown at once without a click.
        m_recommendRealm = realmVesmor.uiRecommend.Active ? E_REALM.TARSK : realmCalidre.uiRecommend.Active ? E_REALM.HOLLIN : E_REALM.NONE;
        buttonShowRecommendReward.Active = m_recommendRealm != E_REALM.NONE;
        if (buttonShowRecommendReward.Active)
            OnClickShowRecommendReward();
    }

    protected override void WhenEnabled()
    {
        nextButton.Owner.Active = false;
        effectNone.Active = true;
        realmVesmor.Select(false);
        realmCalidre.Select(false);
        backImage.Color = Color.White;
        // The limits must be set before PickAsInPrologue, or a saved realm that is now restricted
        // could still be picked.
        InitAllowRealmCreate();
        if (GameAppPrePlay.IsPrePlay)
            return;

        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_CAMPSEL_STA);
        PickAsInPrologue();
    }

    /// <summary>
    /// A missing preference reads as NONE, and any value other than the two realms picks nothing.
    /// </summary>
    private void PickAsInPrologue()
    {
        var realm = (E_REALM)Preferences.Get(SystemDefine.PREPLAY_REALM, (int)E_REALM.NONE);
        if (realm == E_REALM.TARSK)
            OnClickRealmVesmor();
        else if (realm == E_REALM.HOLLIN)
            OnClickRealmCalidre();
    }

    private void EnterRealm()
    {
        Owner.Active = false;
        var window = UIManager.instance.GetLoadedUI<UI_CharacterCreate>();
        if (!window.Exists())
            return;

        window.Owner.Active = true;
        window.ShowBackButton(true);
    }

    /// <summary>
    /// A restricted realm is refused before anything changes, so an earlier pick stays as it was.
    /// The next button appears only with a successful pick.
    /// </summary>
    private void Pick(E_REALM realm, Realm picked, Realm other, Color tint)
    {
        if (picked.uiLimit.Active)
            return;

        picked.Select(true);
        other.Select(false);
        nextButton.Owner.Active = true;
        effectNone.Active = false;
        backImage.Color = tint;
        UIPage_CreateCharacter.VisibleRealmIndex = (int)realm;
    }
}
