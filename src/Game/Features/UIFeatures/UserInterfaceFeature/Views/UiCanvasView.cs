using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

/// <summary>
/// The base of every screen. The interface links each one to an entity of its own at the start and closes it; from then on the
/// screen follows that entity. Its object needs the canvas, raycaster and group that <see cref="Ui.Screen"/> brings.
/// </summary>
public abstract class UiCanvasView : UiEntityLinker,
    IOpenedStateEventListener, IClosedStateEventListener, IVisibleStateEventListener, IHiddenStateEventListener, ICanvasSortOrderListener
{
    const int Unchanged = -1;

    int inactiveSortingOrder = Unchanged;

    /// <summary>The canvas's order while the screen is open; -1 leaves it as authored.</summary>
    public int ActiveSortingOrder { get; set; } = Unchanged;

    protected Canvas canvas { get; private set; } = null!;
    protected Raycaster graphicRaycaster { get; private set; } = null!;
    protected CanvasGroup canvasGroup { get; private set; } = null!;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        canvas = Need<Canvas>();
        graphicRaycaster = Need<Raycaster>();
        canvasGroup = Need<CanvasGroup>();
        SetActive(false);
        inactiveSortingOrder = canvas.SortingOrder;
        entity.AddCanvas(canvas);
        entity.AddOpenedStateEventListener(this);
        entity.AddClosedStateEventListener(this);
        entity.AddVisibleStateEventListener(this);
        entity.AddHiddenStateEventListener(this);
        entity.AddCanvasSortOrderListener(this);
        return entity;
    }

    public virtual void OnOpenedStateEvent(UiEntity entity)
    {
        SetActive(true);
        if (ActiveSortingOrder != Unchanged) canvas.SortingOrder = ActiveSortingOrder;
    }

    public virtual void OnClosedStateEvent(UiEntity entity)
    {
        SetActive(false);
        if (ActiveSortingOrder != Unchanged) canvas.SortingOrder = inactiveSortingOrder;
    }

    public virtual void OnVisibleStateEvent(UiEntity entity) => SetVisible(true);

    public virtual void OnHiddenStateEvent(UiEntity entity) => SetVisible(false);

    public virtual void OnCanvasSortOrder(UiEntity entity, int value) => canvas.SortingOrder = value;

    protected void SetActive(bool value)
    {
        SceneObject.SetActive(value);
        canvas.Enabled = graphicRaycaster.Enabled = value;
        SetVisible(value);
    }

    void SetVisible(bool value)
    {
        canvasGroup.Alpha = value ? 1 : 0;
        canvasGroup.Interactable = canvasGroup.BlocksRaycasts = value;
    }

    T Need<T>() where T : Component => GetComponent<T>() ?? throw new InvalidOperationException($"The screen {Name} needs a {typeof(T).Name}");
}
