/*
 * Plays through the collection book from the lobby, checking what the preview figure wears and
 * that nothing of the book outlasts it. Each walk enters the field and reaches the book through
 * Open, which goes by way of the character menu and the dashboard. Buttons then change the figure
 * held by Models, and the assertions read it back from there. The figure exists only while the
 * book is in view, so code that reads it depends on which page is open.
 */
using Engine;
using Tests.Server;

namespace Tests;

/// <summary>The collection book, by the player's own clicks.</summary>
public class CollectionBookWalks
{
    private static WikiModelInformation Models => UserDataStorage.WikiModelInfo.Value;

    /// <summary>
    /// Null means that no top is worn. The figure itself must exist, so this cannot be read while
    /// another page covers the book.
    /// </summary>
    private static int? TopCostume => Models.Figure!.Equipments.GetEquippedCostume(E_CHARACTER_COSTUME_SLOT.TOP)?.itemData.Index;

    [Fact]
    public void The_player_tries_everything_in_the_book_and_his_own_figure_is_back_afterwards() => Walk.Run(Book);

    [Fact]
    public void The_book_scrolls_also_over_its_items_and_without_allocating() => Walk.Run(Scrolling);

    [Fact]
    public void A_figure_tries_its_skills_on_a_monster() => Walk.Run(SkillPreview);

    private static void SkillPreview()
    {
        using var walk = Walk.InField(new() { Level = 20 }, WalkSetup.Unseen);
        Open(walk);
        var figure = Models.Figure!;
        // The fighter is built from the record of the figure on show, and is a model of its own
        // beside it.
        var (fighter, target) = (Models.CreateWikiSkillModel(figure.Record!, new(figure))!, Models.CreateMonsterModel()!);
        Assert.True(fighter.Data.MovingSpeed > 0);
        fighter.SetStandPosition(fighter.LivingObject.Owner.Position);
        fighter.SetTarget(target.LivingObject);
        fighter.SetSkillPreviewModelType(SkillPreviewController.SkillPreviewModelType.Attacker);
        // The camera stands 2 above and 5 behind the fighter along the Z axis, without any
        // rotation.
        fighter.SetTakeCamera(fighter.LivingObject.Owner.Position + new System.Numerics.Vector3(0, 2, -5), System.Numerics.Quaternion.Identity);
        var preview = (SkillPreviewController)fighter.LivingObject.Controllers.BController;
        Assert.Equal((target.LivingObject, SkillPreviewController.SkillPreviewModelType.Attacker), (preview.m_target, preview.m_modelType));
        walk.StepSeconds(0.5);
        Models.DestroyWikiSkillModel();
        Models.DestroyMonsterModel();
        walk.StepSeconds(0.5);
        // Both models of the preview must be gone, while the book's own figure has to survive
        // their removal.
        Assert.Equal((false, false), (fighter.Exists, target.LivingObject.Owner.Active));
        Assert.NotNull(Models.Figure);
    }

    private static void Book()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        var book = Open(walk);
        var own = Main_Lobby.Instance.PreviewCharacter!;
        // The lobby's character is hidden while the book shows its figure, and must be active
        // again once the book is left.
        Assert.False(own.Active);
        Assert.Equal(JobTypes.Warrior, book.SelectedJobType);
        walk.Keep("Weapons");

        var row = Row(book.m_scrollView, 0);
        walk.Press(row.m_ScrollView!.GetSlotByIndexUI<UI_ItemSlot>(0)!);
        Assert.Equal(181600, Models.GetModelEquipedItem(E_CHARACTER_EQUIP_SLOT.WEAPON).Index);
        var view = UIManager.instance.PreviewSystem.Style;
        walk.Press(book.m_tabControl.TabButtonList[1]);
        // Changing the tab must keep the very same style object, not merely an equal one.
        Assert.Same(view, UIManager.instance.PreviewSystem.Style);
        walk.Press(Row(book.m_scrollView, 1).m_ScrollView!.GetSlotByIndexUI<UI_ItemSlot>(2)!);
        Assert.True(Models.IsEquipedItemSet(180015));
        walk.StepSeconds(0.5);
        walk.Keep("Armour");
        walk.Press(book.m_tabControl.TabButtonList[2]);
        walk.Press(Row(book.m_scrollView, 0).m_ScrollView!.GetSlotByIndexUI<UI_ItemSlot>(0)!);
        walk.StepSeconds(0.5);
        walk.Keep("Wings");
        walk.Press(book.m_Equipment.m_ItemSlotHolders[0]!.Owner.GetBelow<Button>()!);
        walk.StepSeconds(0.3);
        walk.Keep("Details");
        // Closes only the details: the book is still used afterwards.
        walk.Press(Key.Escape);

        // Another page covers the book for a while.
        UIManager.instance.PageController.Open<UIPage_Inventory>();
        walk.Await<UI_CharacterInfo>();
        walk.StepSeconds(1);
        // The figure is destroyed while the book is covered, so what it wore has to be put on
        // again when the book returns. The armour set and item 181500 are checked for that.
        Assert.Null(Models.Figure);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.Equal((true, true), (Models.IsEquipedItemSet(180015), Models.IsEquipedItem(181500)));

        walk.Press(book.m_ButtonCostumeInfo);
        var costume = (UI_PictorialBook_CostumeScrollGroup)Row(book.m_CostumeSetView, 0);
        walk.Press(costume.m_SetButton);
        Assert.Equal(195101, TopCostume);
        walk.StepSeconds(0.5);
        walk.Keep("Costume");
        // The second colour of the same set is another item: the top changes from 195101 to
        // 732101.
        walk.Press(costume.m_ColorIcons[1].Owner);
        Assert.Equal(732101, TopCostume);
        // Pressing the piece that is already worn takes it off.
        walk.Press(costume.m_CostumeItemSlots[0]);
        Assert.Null(TopCostume);
        walk.StepSeconds(0.5);
        walk.Keep("OtherColour");
        walk.Press(book.m_tabCostumeControl.TabButtonList[1]);
        walk.Press(book.m_CostumePartsScrollView.GetSlotByIndexUI<UI_ItemSlot>(0)!);
        walk.StepSeconds(0.5);
        walk.Keep("Parts");
        walk.Press(book.m_tabCostumeControl.TabButtonList[3]);
        walk.Press(((UI_PictorialBook_CostumeScrollGroup)Row(book.m_CostumeSetView, 0)).m_CostumeItemSlots[0]);
        walk.StepSeconds(0.5);
        walk.Keep("CostumeWings");

        walk.Press(book.m_jobTab.TabButtonList[(int)JobTypes.Mage]);
        walk.StepSeconds(0.5);
        walk.Keep("Mage");
        // Going back from costumes to equipment also takes the costume off.
        walk.Press(book.m_ButtonCharacterInfo);
        Assert.Null(TopCostume);

        walk.Press(Key.Escape);
        var dashboard = walk.Await<UI_Dashboard>();
        walk.StepSeconds(1);
        Assert.Null(Models.Figure);
        Assert.True(Main_Lobby.Instance.PreviewCharacter!.Active);
        var figures = new List<CharacterObject>();
        Loaded.All(figures);
        // Exactly one active preview figure may remain. A second would be one that the book left
        // behind.
        Assert.Single(figures, static character => character.CharacterType == CharacterTypes.Preview && character.Owner.Active);
        walk.Keep("Lobby");
        Open(walk, dashboard);
        walk.Keep("Again");
    }

    private static void Scrolling()
    {
        using var walk = Walk.InField(new() { Level = 20 }, WalkSetup.Unseen);
        var book = Open(walk);
        walk.Press(book.m_tabControl.TabButtonList[1]);
        // The drag starts on an item, not on the list's background, so it moves the list only if
        // the slot passes the drag on.
        walk.Drag(Row(book.m_scrollView, 2).m_ScrollView!.GetSlotByIndexUI<UI_ItemSlot>(0)!.Owner, new(0, 100));
        Assert.True(book.m_scrollView.ContentPosition > 0);
        walk.TurnWheel(9);
        walk.StepSeconds(1);
        Assert.Equal(0, book.m_scrollView.ContentPosition, 0.1f);
        Assert.Equal(0, LeastOf(book.m_scrollView));
        walk.Press(book.m_ButtonCostumeInfo);
        Assert.Equal(0, LeastOf(book.m_CostumeSetView));

        // Pools grow for some rounds, and the runtime allocates now and then itself.
        long LeastOf(UI_ScrollViewTemplateMultiple list) => Enumerable.Range(0, 8).Min(_ => Scroll(list));

        // Goes from top to bottom in 101 positions, step 50 being halfway. Only the list's own
        // update lies between the two readings, so what walk.Step allocates is not counted.
        long Scroll(UI_ScrollViewTemplateMultiple list)
        {
            var allocated = 0L;
            for (var step = 0; step <= 100; step++)
            {
                var before = GC.GetAllocatedBytesForCurrentThread();
                list.ContentPosition = (list.ContentSize - list.ViewPortSize) * step / 100;
                list.UpdateRect(false);
                allocated += GC.GetAllocatedBytesForCurrentThread() - before;
                walk.Step();
            }
            return allocated;
        }
    }

    /// <summary>
    /// Rows are sorted by height on screen, since their order in the tree need not be the visible
    /// one. Place 0 is the topmost.
    /// </summary>
    private static UI_PictorialBook_ScrollGroup Row(UI_ScrollViewTemplateMultiple list, int place) =>
        list.Owner.GetAllBelow<UI_PictorialBook_ScrollGroup>().OrderByDescending(static row => row.Owner.Position.Y).ElementAt(place);

    private static UI_PictorialBook Open(Walk walk)
    {
        walk.Open<UI_BMessageBox>(MainMenuListType.Character).OnClickOK();
        return Open(walk, walk.Await<UI_Dashboard>());
    }

    /// <summary>
    /// Also used on its own to open the book a second time from a dashboard already in view. The
    /// waits let the pages settle before they are used.
    /// </summary>
    private static UI_PictorialBook Open(Walk walk, UI_Dashboard dashboard)
    {
        walk.StepSeconds(1.5);
        walk.Press(dashboard.m_menuPackages[(int)UI_Dashboard.MenuTypes.Wiki]);
        var book = walk.Await<UI_PictorialBook>();
        walk.StepSeconds(0.8);
        return book;
    }
}
