/*
 * Loads the realm map prefab on demand, places a copy in the scroll area and scrolls it. Load
 * starts the request and OnLoaded finishes it, and until then the scrolling methods for the user's
 * position do nothing. Later calls of Load only refresh the copy.
 */
using System.Numerics;
using Engine;

public sealed partial class UI_FieldMap_Popup
{
    /// <summary>Loads the map of the world when its tab is first chosen.</summary>
    public sealed class WorldMapController
    {
        public const string REALM_MAP_PREFAB_PATH_ALL = "UI/Atlas/UI_Map/UI_WorldMap/UI_WorldMap_Map/UI_RealmMap";

        private UI_RealmMap? m_uiRealmMap;
        private SceneObject? m_Container;
        private ScrollArea? m_ContainerScrollRect;

        public void Load(SceneObject container, ScrollArea scrollRect)
        {
            // The window outlives a level-up or a quest, which may have opened a field.
            if (m_uiRealmMap.Exists())
            {
                m_uiRealmMap.UpdateView();
                return;
            }

            (m_Container, m_ContainerScrollRect) = (container, scrollRect);
            // The container and scroll area are stored before this call because OnLoaded reads
            // them.
            GameResourceManager.instance.LoadAsyncFromPool<SceneObject>(
                REALM_MAP_PREFAB_PATH_ALL, GameResourceManager.PoolTypes.PrefabStock, LOAD_PRIORITY.IMMEDIATELY, OnLoaded);
        }

        public void SetPositionByUser()
        {
            if (m_uiRealmMap.Exists())
                ScrollTo(m_uiRealmMap.GetUserPosition());
        }

        public void SetPartPositionByRealm()
        {
            // For HOLLIN the view goes to (1, 0); for another realm, or none selected, it stays
            // where it is.
            if (UserDataStorage.AccountInfo.Value.SelectedRealm?.Index == (int)E_REALM.HOLLIN)
                ScrollTo(new(1, 0));
        }

        private void OnLoaded(string path, object? loaded)
        {
            // The container may be gone by now, and two calls of Load before the first result
            // would otherwise make two copies.
            if (loaded is not SceneObject template || !m_Container.Exists() || m_uiRealmMap.Exists())
                return;

            m_uiRealmMap = template.Copy(m_Container).Get<UI_RealmMap>()!;
            // The content must be set before SetPositionByUser scrolls it.
            m_ContainerScrollRect!.Content = m_uiRealmMap.rectTransform;
            m_uiRealmMap.UpdateView();
            SetPositionByUser();
        }

        private void ScrollTo(Vector2 position)
        {
            // Scroll positions run from 0 to 1 on each axis, so (1.2, -0.1) becomes (1, 0).
            if (m_ContainerScrollRect.Exists())
                m_ContainerScrollRect.Position = Vector2.Clamp(position, Vector2.Zero, Vector2.One);
        }
    }
}
