/*
 * Builds the tree by recursion from the root class: each node becomes a copy of the button
 * template in the layer of its grade, with a line to its parent's button. The buttons are kept in
 * a list, which UpdateView walks to show a new selection without building again. Build has to come
 * first, as UpdateView does nothing while the list is empty.
 */
using Engine;

/// <summary>A class tree as job buttons, one layer a grade, joined by lines.</summary>
public sealed class AwakenJobTree : BComponent
{
    private readonly List<UI_AwakenJobButtonState> m_AwakenJobButtonList = [];

    public SceneObject[] m_GradeLayers = [];
    public SceneObject m_LineGroup;
    public UI_AwakenJobButtonState m_ButtonTemplate;
    public UI_AwakenJobLine m_LineTemplate;

    /// <summary>Draws the whole tree of the selected class.</summary>
    public void Build(int selectedCharacterIndex, XAction<int>.Func onClick)
    {
        if (CharacterDataTable.instance.GetRootCharacterDataTree(selectedCharacterIndex) is { } root)
            CreateAwakenJobButton(root, grade: 0, parent: null);

        void CreateAwakenJobButton(CharacterDataTree node, int grade, UI_AwakenJobButtonState? parent)
        {
            // Ends the recursion and guards the array index: with three layers, grades 0 to 2 are
            // drawn and anything deeper is left out.
            if (grade >= m_GradeLayers.Length)
                return;

            var button = m_ButtonTemplate.ShowCopy(m_GradeLayers[grade]);
            m_AwakenJobButtonList.Add(button);
            // The root has no parent and so gets no line; a tree of five buttons has four lines.
            if (parent.Exists())
                m_LineTemplate.ShowCopy(m_LineGroup).SetAwakenJobButtonStates(parent, button);
            button.SetCharacterIndex(node.CharacterIndex, selectedCharacterIndex);
            button.OnClickAwakenJobButton.Add(onClick);
            foreach (var branch in node.GetLeapCharDataTress(withChildren: false, AwakenGrade.InvalidGrade))
                CreateAwakenJobButton(branch, grade + 1, button);
        }
    }

    public void UpdateView(int selectedCharacterIndex) => m_AwakenJobButtonList.ForEach(button => button.UpdateView(selectedCharacterIndex));
}
