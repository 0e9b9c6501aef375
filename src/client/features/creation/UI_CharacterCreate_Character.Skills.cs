/*
 * Shows the skills of the selected class or character and plays them on the figure. A press goes
 * through SetSkillAnimationAndUI, which sends the command to the preview controller, describes the
 * skill and runs a timed overlay; meanwhile m_isOnSkillAnimation blocks further presses. The
 * buttons are freed by the overlay routine, or by OnMovieSceneEnd when a film takes over. A
 * transformation first loads the second body, and m_IsAwakenTransformation then decides which rows
 * are shown and how far away the camera stands.
 */
using System.Collections;
using Engine;
using Command = GameCommand.Button;

// The figure shows one skill at a time, while an overlay runs over its button. A transformation stays until it is pressed again.
public sealed partial class UI_CharacterCreate_Character
{
    /// <summary>The rows of skill buttons.</summary>
    public enum DisplaySkillType
    {
        Active = 0,
        Transform = 1,
        TransformAttack = 2,
        Max = 3,
    }

    /// <summary>
    /// The clip that leads back to idling; its length is added to the time of the overlay.
    /// </summary>
    private const string ReturnClip = "ToStandIdle_01";

    /// <summary>Seconds for which the buttons stay dead after a skill.</summary>
    private const float Pause = 1.2f;

    private const float SecondBodyDistance = 1.3f;

    /// <summary>
    /// Indexed by button, so the active row can have at most five playable buttons.
    /// </summary>
    private static readonly Command[] _skillbuttonID = [Command.Skill1, Command.Skill2, Command.Skill3, Command.Skill4, Command.Skill5];

    /// <summary>
    /// The first flag is set by UpdateSkillAnimation and cleared by FreeButtons. The second is set
    /// to true directly and to false through the property, which also turns the figure back. The
    /// third records where the camera stands now, so that FrameBody scales the distance once per
    /// change.
    /// </summary>
    private bool m_isOnSkillAnimation, m_IsAwakenTransformation, m_isFramedFarther;

    public CoolTimeUI[] m_coolTimeUI = [], m_TransformSkillCoolTimeUI = [], m_AttackTransformSkillCoolTimeUI = [];

    /// <summary>On the button of the transformation that the figure is in.</summary>
    public SceneObject[] m_ImgTransfromRestores = [];
    public SceneObject m_SkillView, m_SkillAwakenArea, m_AttackTransfromView, m_SkillDescView;
    public Label m_TransformText, m_txtSkillTitle, m_txtSkillDesc;

    /// <summary>Shown while no skill is described.</summary>
    public SceneObject m_txtSkillPlayable;

    public bool IsOnSkillAnimation => m_isOnSkillAnimation || Preview.OnSkillPreview;

    /// <summary>The figure is in its second body. Setting it to false turns it back.</summary>
    public bool IsAwakenTransformation
    {
        get => m_IsAwakenTransformation;
        set
        {
            // Assigned before AwakenTransformEnd, because FrameBody and ShowSkillRows read the
            // field to decide what to restore.
            m_IsAwakenTransformation = value;
            if (!value)
                AwakenTransformEnd(Figure);
        }
    }

    /// <summary>
    /// The tabs are active for a class and not for an existing character.
    /// </summary>
    private bool ShowsClass => m_TabControl.Owner.Active;

    public void OnClick_Skill(int button) => SetSkillAnimationAndUI(DisplaySkillType.Active, button, skip: false);

    /// <summary>
    /// Runs as a routine because the second body has to be loaded before the skill can play.
    /// </summary>
    public void OnClick_TransformSkill(int button) => StartRoutine(Co_SetTransformSkillAnimationAndUI(button, skip: false));

    public void OnClick_TransformAttackSkill() => SetSkillAnimationAndUI(DisplaySkillType.TransformAttack, 0, skip: false);

    public void ResetSkillCooltimeUI()
    {
        foreach (var button in m_coolTimeUI.Concat(m_TransformSkillCoolTimeUI).Concat(m_AttackTransformSkillCoolTimeUI))
            button.SetActive(false);
    }

    public void SetTextSkillUIActive(bool show) => (m_txtSkillTitle.Owner.Active, m_txtSkillDesc.Owner.Active, m_txtSkillPlayable.Active) = (show, show, !show);

    /// <param name="button">−1 for none.</param>
    public void UpdateSkillDesc(DisplaySkillType type, int button)
    {
        // −1 must be caught before the lookup, which uses the button as an array index.
        var skill = button == UI_CharacterCreate.INVALID_INDEX ? null : FindAvailableSkill(type, button);
        SetTextSkillUIActive(skill is not null);
        if (skill is null)
            return;

        // Levels runs parallel to Skills. Without level data the title stays, but the whole
        // description is left empty.
        var level = SkillDataTable.instance.GetSkillLevelData(RowOf(type).Levels[button]);
        (m_txtSkillTitle.Text, m_txtSkillDesc.Text) = (skill.Name, level.IsNull ? "" : $"{skill.Description}\n{level.Description}");
    }

    /// <summary>What a class can do, with the first skill of the class that it awakens to.</summary>
    public static List<int> GetActiveSkillIndexList(int characterIndex)
    {
        var classes = CharacterDataTable.instance;
        // The list is empty unless the class has a record, its grade is 0 or 2, and the class it
        // awakens to can be found.
        if (classes.GetItemFromPool(characterIndex) is not { } record
            || classes.GetCharacterDataTree(characterIndex) is not { Grade: AwakenGrade.Grade_0 or AwakenGrade.Grade_2 } tree
            || classes.GetItemFromPool(tree.GetFirstLeapData()?.CharacterIndex ?? 0) is not { } next)
            return [];

        // Indices of 0 are dropped and the rest move up: 11, 0 and 25 give 11 and 25, so the
        // second button shows the skill of the next class.
        return [.. new[] { record.RefSkillIndex01, record.RefSkillIndex02, next.RefSkillIndex01 }.Where(static index => index > 0)];
    }

    public static List<int> GetTransformSkillIndexList(int characterIndex) => FindTransformingClass(characterIndex)?.RefTransformSkillIndexList ?? [];

    public static List<int> GetTransformAttackSkillIndexList(int characterIndex) => FindTransformingClass(characterIndex)?.RefTransformAttackSkillIndexList ?? [];

    /// <summary>A class of the second grade shows the transformation of the class that it leads to.</summary>
    private static CharacterDataRecord? FindTransformingClass(int characterIndex)
    {
        var classes = CharacterDataTable.instance;
        var next = classes.GetCharacterDataTree(characterIndex) is { Grade: AwakenGrade.Grade_2 } tree ? classes.GetItemFromPool(tree.GetFirstLeapData()?.CharacterIndex ?? 0) : null;
        // Falls back to the class itself for other grades, and when the next class has no record.
        return next ?? classes.GetItemFromPool(characterIndex);
    }

    private List<Skill?> GetSkillList(DisplaySkillType type)
    {
        var characterIndex = m_parent.SelectedCharacterIndex;
        var indices = type switch
        {
            DisplaySkillType.Active => GetActiveSkillIndexList(characterIndex),
            DisplaySkillType.Transform => GetTransformSkillIndexList(characterIndex),
            DisplaySkillType.TransformAttack => GetTransformAttackSkillIndexList(characterIndex),
            _ => [],
        };
        // Converts one for one, so a skill that is not found stays in the list as null and the
        // positions still match the buttons.
        return indices.ConvertAll(SkillDataTable.instance.GetSkill);
    }

    /// <summary>
    /// The row wraps the arrays held by Model, so writing through it changes the lists that later
    /// presses read. Every type other than Active and Transform gets the attack row.
    /// </summary>
    private SkillRow RowOf(DisplaySkillType type) => type switch
    {
        DisplaySkillType.Active => new(m_coolTimeUI, Model.SelectedCharacters_SkillIndexList, Model.SelectedCharacters_SkillLevelIndexList),
        DisplaySkillType.Transform => new(m_TransformSkillCoolTimeUI, Model.SelectedCharacters_AwakenSkillIndexList, Model.SelectedCharacters_AwakenSkillLevelIndexList),
        _ => new(m_AttackTransformSkillCoolTimeUI, Model.SelectedCharacters_AwakenAttackSkillIndexList, Model.SelectedCharacters_AwakenAttackSkillLevelIndexList),
    };

    /// <summary>The skill of a button; null for one that is empty or locked.</summary>
    private Skill? FindAvailableSkill(DisplaySkillType type, int button) =>
        RowOf(type).Skills[button] is > 0 and var index ? SkillDataTable.instance.GetSkill(index) : null;

    private void ShowClassSkills(int characterIndex)
    {
        RowOf(DisplaySkillType.Active).Show(GetActiveSkillIndexList(characterIndex));
        RowOf(DisplaySkillType.Transform).Show(GetTransformSkillIndexList(characterIndex));
        RowOf(DisplaySkillType.TransformAttack).Show(GetTransformAttackSkillIndexList(characterIndex));
        // The buttons are filled before this check, so they are right even when the figure is not
        // there yet.
        if (Model.GetCharacterObject(characterIndex, Model.NoCharacter) is var figure && !figure.Exists())
            return;

        // No transformation is passed here; PrepareTransformation initialises the controller again
        // once the second body exists.
        figure.Controllers.ActiveSkillController.InitCreateCharacterActiveSkill(GetActiveSkillIndexList(characterIndex).ConvertAll(SkillDataTable.instance.GetSkill), null, null);
        figure.Controllers.AnimationController.InitAnimation(allowLobbyAnimation: true);
    }

    private void ShowPresetSkills(CharacterObjectData character, CharacterDataRecord record)
    {
        var (row, slots, sprites) = (RowOf(DisplaySkillType.Active), character.Preset.SkillPreset.charSlotSkillArr ?? [], GameResourceManager.instance);
        // Cleared first, so slots that are locked or absent keep NoSkill and a press on them finds
        // nothing.
        row.Clear();
        foreach (var (i, button) in row.Buttons.Index())
        {
            // With three slots and five buttons, buttons 0 to 2 are shown and 3 and 4 are hidden.
            button.SetActiveObject(i < slots.Length);
            var isLocked = character.Level < record.GetSkillSlotOpenLevel(i);
            if (i < slots.Length && !isLocked)
                (row.Skills[i], row.Levels[i]) = (slots[i].index, slots[i].levelIndex);
            // The lookup reads what was just written to the row. A locked slot has no skill there
            // and gets the lock sprite; an open slot without a skill gets the empty one.
            button.m_Icon.Sprite = sprites.GetSpriteFromPool(
                FindAvailableSkill(DisplaySkillType.Active, i)?.Icon ?? (isLocked ? SystemDefine.SpecialSpriteNames.SkillSlotLocked : SystemDefine.SpecialSpriteNames.SkillSlotEmpty));
        }
    }

    private void ShowSkillRows()
    {
        // A character has no tabs and shows its skills at once; a class shows them while the skill
        // tab is selected.
        var isShown = !ShowsClass || m_TabControl.SelectedIndex == SkillTab;
        var transforms = ShowsClass && isShown && Model.SelectedCharacters_AwakenSkillIndexList[0] > 0;
        m_SkillDescView.Active = isShown;
        // In the second body the ordinary skills give way to the attack row. The transformation
        // row stays, because it holds the button that leads back.
        m_SkillView.Active = isShown && !m_IsAwakenTransformation;
        m_SkillAwakenArea.Active = transforms;
        m_AttackTransfromView.Active = transforms && m_IsAwakenTransformation;
        m_TransformText.Text = (m_IsAwakenTransformation ? TextEnum.AWAKEN_SYSTEM_MSG_44 : TextEnum.AWAKEN_SYSTEM_MSG_43).Text();
    }

    private void OnSlotCharacterClick(int previousIndex, int characterIndex)
    {
        if (previousIndex != characterIndex)
            SetTextSkillUIActive(false);
    }

    private void SetSkillAnimationAndUI(DisplaySkillType type, int button, bool skip)
    {
        var figure = Figure;
        if (IsOnSkillAnimation || !figure.Exists())
            return;

        m_parent.SetCharacterPosition(m_parent.SelectedRealmIndex, figure);
        if (FindAvailableSkill(type, button) is not { } skill)
        {
            UpdateSkillDesc(type, UI_CharacterCreate.INVALID_INDEX);
            return;
        }

        // Gestures stay off until FreeButtons, so every way out of a running skill has to reach
        // that method.
        Gestures.Enabled = false;
        UpdateSkillAnimation(figure, type, button, skip);
        UpdateSkillDesc(type, button);
        // Clears the overlays of all rows first, so that just the pressed button shows one.
        ResetSkillCooltimeUI();
        var overlay = RowOf(type).Buttons[button];
        overlay.SetActive(true);
        overlay.SetFillAmount(0);
        // A skill of 2 seconds with a return clip of 0.5 seconds gives 2 + 0.5 + 1.2 = 3.7
        // seconds.
        var seconds = SkillPreviewController.GetAnimatorLength(skill, figure) + figure.Controllers.AnimationController.GetAnimationClipLength(ReturnClip) + Pause;
        StartRoutine(SetSkillCoolTime(overlay, seconds, skip));
    }

    private void UpdateSkillAnimation(CharacterObject figure, DisplaySkillType type, int button, bool skip)
    {
        (m_isOnSkillAnimation, m_btnCreate.Interactable) = (true, false);
        // Only active skills depend on the button: button 0 sends Skill1. Both transformation
        // types have one command each, whichever button was pressed.
        var command = type switch
        {
            DisplaySkillType.Transform => Command.AwakenTransform,
            DisplaySkillType.TransformAttack => Command.AwakenTransformAttack,
            _ => _skillbuttonID[button],
        };
        if (figure.Controllers.BController is SkillCreatingPreviewController controller)
            controller.OnInput(new() { codeFlag = command });
        // && binds before ||: an active skill always refreshes the view, a transformation only
        // when no film plays and nothing is skipped, and a transformation attack not at all.
        if (type == DisplaySkillType.Active || type == DisplaySkillType.Transform && !m_parent.IsMoviePlay && !skip)
            m_parent.UpdateView(m_parent.SelectedRealmIndex, m_parent.SelectedCharacterIndex, m_parent.SelectedCharacterNumber, force: false, skillAnimationOn: true);
    }

    /// <summary>A film ends the skill itself.</summary>
    private IEnumerator SetSkillCoolTime(CoolTimeUI overlay, float seconds, bool skip)
    {
        for (var elapsed = 0f; elapsed < seconds; elapsed += Clock.Delta)
        {
            // Leaves without freeing the buttons. OnMovieSceneEnd does that after a film, and
            // Co_SetTransformSkillAnimationAndUI calls it itself when skipping.
            if (skip || MovieSceneManager.instance.IsPlaying)
                yield break;

            overlay.SetFillAmount(elapsed / seconds);
            yield return null;
        }
        overlay.SetFillAmount(1);
        // The preview can outlast the computed time, so the buttons wait for it as well.
        yield return Wait.While(static () => Preview.OnSkillPreview);
        Preview.SetEnableFlag();
        FrameBody();
        FreeButtons();
    }

    private void FreeButtons() => (m_isOnSkillAnimation, m_btnCreate.Interactable, Gestures.Enabled) = (false, true, true);

    /// <summary>Whatever was going on, the next screen finds its touches working.</summary>
    private void EndDemonstration()
    {
        if (m_isOnSkillAnimation)
            FreeButtons();
        ListenToFilm(false);
    }

    /// <summary>Turns the figure into its second body, or back.</summary>
    /// <param name="skip">Without showing the change.</param>
    private IEnumerator Co_SetTransformSkillAnimationAndUI(int button, bool skip)
    {
        if (IsOnSkillAnimation)
            yield break;

        // In the second body a press on any transformation button turns the figure back.
        if (m_IsAwakenTransformation)
        {
            LatePresses.TakeAsOne();
            IsAwakenTransformation = false;
            yield break;
        }
        if (FindAvailableSkill(DisplaySkillType.Transform, button) is not { } skill || Figure is var figure && !figure.Exists())
            yield break;

        yield return UI_ScreenLock.Locked(PrepareTransformation(figure, skill, button), ScreenLockKeys.CHARACTER_PREVIEW_AMINATION_LOADING);
        // Checked again, because the figure may have been removed during loading or have received
        // no second model.
        if (!figure.Exists() || !figure.HasTransformModel)
            yield break;

        // Set before the skill starts, since the film handlers and ShowSkillRows read it. The
        // setter is not needed, as it does extra work only for false.
        m_IsAwakenTransformation = true;
        SetSkillAnimationAndUI(DisplaySkillType.Transform, button, skip);
        foreach (var (i, mark) in m_ImgTransfromRestores.Index())
            mark.Active = i == button;
        m_previewObject.Active = false;
        ShowSkillRows();
        if (!skip)
            yield break;

        // When skipping, the overlay routine stops at once and frees nothing, so after two frames
        // the end of a film is carried out by hand.
        yield return null;
        yield return null;
        OnMovieSceneEnd();
    }

    private IEnumerator PrepareTransformation(CharacterObject figure, Skill skill, int button)
    {
        // The second body must exist before the figure is placed and its skill and animation
        // controllers are initialised for it.
        yield return figure.CO_AsyncCreateAwakenTransformObject_Preview(useHighQualityModel: true, button);
        m_parent.SetCharacterPosition(m_parent.SelectedRealmIndex, figure);
        figure.Controllers.ActiveSkillController.InitCreateCharacterActiveSkill(
            GetSkillList(DisplaySkillType.Active), skill, GetSkillList(DisplaySkillType.TransformAttack).FirstOrDefault());
        figure.Controllers.AnimationController.InitAnimation(allowLobbyAnimation: true);
        // The wait also ends when the figure disappears or has another kind of controller, so the
        // screen lock is not held for a figure that is gone.
        yield return Wait.While(() => figure.Exists() && figure.Controllers.BController is SkillPreviewController controller && !controller.IsReadySkillPreview());
    }

    private void AwakenTransformEnd(CharacterObject? figure)
    {
        ListenToFilm(false);
        foreach (var mark in m_ImgTransfromRestores)
            mark.Active = false;
        // The setter also runs when nothing was transformed; the figure, camera and text are then
        // left alone, and just the listeners, marks and rows are refreshed.
        if (figure.Exists() && figure.AwakenTransformState != E_AWAKEN_TRANSFORMATION_STATE.NONE)
        {
            AwakenPreviewController.EndTransformation(figure);
            FrameBody();
            SetTextSkillUIActive(false);
        }
        if (ShowsClass)
            m_previewObject.Active = true;
        ShowSkillRows();
    }

    /// <summary>The second body is larger than the first, so the camera shows it from farther away.</summary>
    private void FrameBody()
    {
        // Returns when the camera already matches the body. Without this, repeated calls would
        // multiply or divide the distance again and again.
        if (m_isFramedFarther == m_IsAwakenTransformation)
            return;

        m_isFramedFarther = m_IsAwakenTransformation;
        var distance = Preview.Style.CameraDistance;
        // A distance of 10 becomes 13 for the second body and 13 / 1.3 = 10 on the way back.
        distance.SetCurrentValue(m_isFramedFarther ? distance.Current * SecondBodyDistance : distance.Current / SecondBodyDistance);
        Preview.UpdatePopulate();
    }

    private void ListenToFilm(bool listen)
    {
        if (MovieSceneManager.instance is var movies && !movies.Exists())
            return;

        // Removed before being added, so repeated calls leave one subscription for each event.
        movies.OnMovieSceneBeginEvent.Remove(OnMovieSceneBegin);
        movies.OnMovieSceneEndEvent.Remove(OnMovieSceneEnd);
        if (!listen)
            return;

        movies.OnMovieSceneBeginEvent.Add(OnMovieSceneBegin);
        movies.OnMovieSceneEndEvent.Add(OnMovieSceneEnd);
    }

    private void OnMovieSceneBegin() => Preview.ShowCharacterSelectEffect(false);

    private void OnMovieSceneEnd()
    {
        // Without a transformation the figure is left as it is, but the overlays, buttons and
        // effect below are restored in either case.
        if (m_IsAwakenTransformation && Figure is var figure && figure.Exists())
        {
            ShowSecondBody(figure);
            var controllers = figure.Controllers;
            // ShowSecondBody has changed the animation controller, so idling is started anew on
            // it, and on the weapon if that has its own controller.
            controllers.AnimationController.ForcePlay(AnimState.StandIdle);
            controllers.AnimationController.SetAnimState(AnimState.StandIdle);
            if (controllers.AwakenTransformWeaponAnimationController is var weapon && weapon.Exists())
                weapon.ForceStandIdle();
            FrameBody();
        }
        ResetSkillCooltimeUI();
        FreeButtons();
        Preview.ShowCharacterSelectEffect(true);
    }

    private static void ShowSecondBody(CharacterObject figure)
    {
        // Without a second model the first body must stay visible, so nothing is changed.
        if (!figure.HasTransformModel)
            return;

        figure.AwakenTransformState = E_AWAKEN_TRANSFORMATION_STATE.ON_TRANSFORMED;
        figure.Appearance.CharacterData.PartGameObjectInfo?.ChangeFromSkinnedMeshObjectToAwakenObject();
        figure.Controllers.AnimationController.ChangeAwakenController();
        if (figure.BaseModelObject.Exists())
            figure.BaseModelObject.Active = false;
    }

    /// <summary>A row of buttons with the skills behind them.</summary>
    private readonly record struct SkillRow(CoolTimeUI[] Buttons, int[] Skills, int[] Levels)
    {
        public void Clear()
        {
            System.Array.Fill(Skills, NoSkill);
            System.Array.Fill(Levels, NoSkill);
        }

        /// <summary>Shows skills at their first level.</summary>
        public void Show(List<int> indices)
        {
            // Emptied first, so a shorter list leaves no skills of the previous class behind the
            // last buttons.
            Clear();
            var table = SkillDataTable.instance;
            for (var i = 0; i < Buttons.Length; i++)
            {
                // Two skills on three buttons give null for the third, which is still passed to
                // ShowSkill so that the button is updated too.
                var skill = i < indices.Count ? table.GetSkill(indices[i]) : null;
                Buttons[i].ShowSkill(skill);
                if (skill is null)
                    continue;

                Skills[i] = skill.Index;
                // Holds the index of the level's own record, not the number 1; UpdateSkillDesc
                // looks the record up by it.
                Levels[i] = table.GetSkillLevelData(skill.Index, 1) is { IsNotNull: true } level ? level.Index : NoSkill;
            }
        }
    }
}
